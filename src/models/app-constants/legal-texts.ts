// The operator's own texts. "Zelmar Marine Services" with its numbers, addresses and people is a placeholder:
// put the real ones here before you hand out an installation.

const paragraphs = (...texts: string[]) => texts.join('<br/><br/>');
const lines = (...texts: string[]) => texts.join('<br/>');

/** The legal screens. The only markup in the texts is the line break. */
export const LEGALS_DATA = {
  HEADER_INFORMATION: 'Information Notice',
  HEADER_TERMS: 'Terms of Use',
  HEADER_LEGAL_NOTICE: 'Legal Notice',
  HEADER_COOKIE_NOTICE: 'Cookies Policy',

  DATA_INFORMATION: paragraphs(
    'Your personal data is collected by Zelmar Marine Services, a company registered in the trade register of Port Zelmar under number 000 000 000, with its registered office at 14 Zelmar Quay, 00000 Port Zelmar and VAT number XX 00 000000000, represented by its managing director. You can reach its data-protection officer at the same address or at privacy@zelmar.example.',
    'We process this data to inspect ships for hazardous materials and to generate the reports of an Inventory of Hazardous Materials, such as the IHM manual, on behalf of the client. We also use it to open and protect your account, to show who carried out a check or took a sample, and to answer your questions. The processing rests on your consent and on the contract between the client and Zelmar Marine Services.',
    'We process three categories of data. Identification: your login and password. Personal life: your first name, last name and initials. Professional life: your company, position, address and phone number. The data comes from you and from our directory of staff, clients and prospects.',
    'The data is meant for the surveyors, experts and managers who prepare and review the inventories, and for those in charge of the application. Names and positions that stand in a report reach everybody to whom the ship owner hands it, such as flag states, port authorities and ship-recycling facilities. Because an inventory accompanies a ship for its whole life, we keep the data for 40 years.',
    'Some of our offices and partners work outside the European Union. Where your data is transferred to them, the standard contractual clauses adopted by the European Commission protect it. You can ask our data-protection officer for a copy. The application and its data are hosted by a cloud provider in data centres inside the European Union.',
    'Fields marked with an asterisk (*) are mandatory. Without them we can neither open your account nor complete the reports in which they appear. All other fields are yours to fill in or to leave empty.',
    'You may withdraw your consent at any time by writing to our data-protection officer. The withdrawal does not affect what was done before it. Your account is then closed, and you can no longer use the application; reports that have already been delivered remain valid and keep the names of those who prepared them.',
    'Under the General Data Protection Regulation and the data-protection law that applies to you, you have the right to access your data, to have it corrected or erased, to limit its processing, to object to it, and to receive the data in a form that you can take elsewhere. To exercise these rights, use our portal at https://privacy.zelmar.example or write to our data-protection officer, and tell us which right your request is about. We may ask you to prove who you are, and we answer within one month. If you think that your rights are not respected, you may complain to the data-protection authority of your country.',
    'When you use the application in a browser, and only if you agree, an analytics service counts visits and the pages that are opened. It works with anonymous usage data: nothing in it lets us recognise you.',
  ),

  DATA_TERMS: paragraphs(
    'By using Vantor IHM ("the site") you accept these terms of use. If you have been given a login, the specific terms agreed for your access, or else the general conditions of service of Zelmar Marine Services, apply as well and prevail wherever they differ from these terms. In this text, "Zelmar" means Zelmar Marine Services and the companies that it controls.',
    lines(
      'Use of the site: the site and everything in it, such as texts, pictures, drawings, forms, report templates and software, belong to Zelmar or are used with the permission of their owners, and are protected by intellectual property law. You may consult them for your own needs and for the ships entrusted to you, and you may download, print and hand on the reports of these ships as long as you leave them whole and unchanged. You may not reproduce, publish or pass on any part of them for another purpose unless Zelmar has agreed in writing. Zelmar may change the content of the site at any time and without notice. You agree in particular not to:',
      "- use another person's login, or let another person use yours;",
      '- enter data that you know to be false, or that you have no right to share;',
      '- disturb the working of the site, get round its protection, or copy its data by automatic means.',
    ),
    'Availability: the site is meant to be available 24 hours a day and 7 days a week. Zelmar may interrupt it for maintenance, for updates or for reasons of security, and announces planned interruptions in the application where it can. Networks and equipment that Zelmar does not run may also make the site unavailable. Zelmar is not liable for the consequences of an interruption, and may close a part of the site for good after telling the users concerned in good time. What you record on your device without a connection stays there until it has been synchronised.',
    'Trademarks: the names and logos of Zelmar and of its products are trademarks. The other names and logos shown on the site belong to their owners. No part of these terms gives you the right to use any of them, alone or within another sign, without the written agreement of their owner.',
    'Part of the content of the site, reports included, is put together from information that you and other users provide. Zelmar does not check this information in every case. Whoever enters it answers for its being correct, complete and up to date, and should read a report with care before relying on it or handing it to a third party. If you find a mistake, correct it where the application lets you, or tell the person who prepared the report. By entering information you confirm that Zelmar may store it, use it for the inventory of the ship concerned and show it to the users who work on that ship.',
    'Liability: Zelmar takes reasonable care that the site is accurate and safe to use, but gives no guarantee that it is free of errors or fit for a particular purpose. The site supports the judgement of qualified people and does not replace it: decisions about work on hazardous materials, and the safety of those who do it, remain with the people in charge on board. As far as the law allows, Zelmar is not liable for indirect damage, such as loss of business, of profit or of data, that results from the use of the site or from the impossibility of using it. You are responsible for the protection of your own equipment and for keeping your password secret. Tell us at once if you think that someone else knows it.',
    'Hypertext links: the site may contain links to other sites. Zelmar does not control them and answers neither for their content nor for the way in which they treat your data. You may only place a link to this site elsewhere if Zelmar has agreed to it in writing; Zelmar may ask for its removal at any time, without giving reasons.',
    'Applicable jurisdiction and law: these terms are governed by the law of the country in which Zelmar Marine Services has its registered office. Any dispute about the site or these terms that cannot be settled amicably goes to the competent courts of Port Zelmar, unless mandatory law names another court. If one of these terms proves invalid, the others remain in force. If Zelmar does not insist on one of them in a given case, it does not thereby give it up.',
  ),

  DATA_LEGAL_NOTICE: paragraphs(
    'VANTOR IHM is published by Zelmar Marine Services, a company registered in the trade register of Port Zelmar under number 000 000 000, with its registered office at 14 Zelmar Quay, 00000 Port Zelmar and VAT number XX 00 000000000.',
    lines('Telephone: +00 0 00 00 00 00', 'Data protection: privacy@zelmar.example'),
    'Publishing director: A. N. Other, managing director of Zelmar Marine Services.',
    'The application is hosted by Example Cloud Services, 1 Example Street, 00000 Exampleton, telephone +00 0 00 00 00 01. Its data centres lie inside the European Union.',
  ),
} as const;
