import type { Column, Content } from 'pdfmake/interfaces.js';
import { FORMATS } from '../../src/models/app-constants/formats';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import { dayOf, textOf } from './look.ts';
import { type Row, blockOf } from './request-blocks.ts';

/** What stands on a card below the name, by the names of the request. */
const CLIENT = {
  clientAddress: '',
  clientPostalcodeAndCity: '',
  clientName: 'Contact',
  clientContact: '',
  'clientTelephone number': 'Telephone',
};

const EXPERT = {
  hazmatExpertAddress: '',
  hazmatTelephoneNo: 'Telephone',
  hazmatProjectCordinator: 'Coordinator',
  hazmatExpert: 'Experts',
  hazmatSurveyPeriod: 'Survey',
};

/** For whom and by whom the inspection was made, and the ship's documents behind it. */
export function parties(request: ReportRequest): Content[] {
  const client = blockOf<Row>(request, 'clientRequest');
  const expert = blockOf<Row>(request, 'hazmatRequest');
  const documents = blockOf<string[]>(request, 'documents');
  const columns = [
    ...(client ? [card('Client', client['clientCompany'], labelled(client, CLIENT))] : []),
    ...(expert ? [card('Hazmat expert company', expert['hazmatExpertCompanyName'], labelled(expert, EXPERT))] : []),
    ...(expert ? [card('Laboratories', '', textOf(expert['labCompanyName']).split(',@@'))] : []),
    ...(documents ? [card('Reference documents', '', documents.map(inWords))] : []),
  ];
  return columns.length ? [{ columns, columnGap: 18, margin: [0, 0, 0, 18], unbreakable: true }] : [];
}

function card(title: string, name: unknown, lines: readonly unknown[]): Column {
  const shown = lines.map(textOf).filter(Boolean);
  return {
    width: '*',
    stack: [
      { text: title, style: 'heading' },
      ...(name ? [{ text: textOf(name), bold: true }] : []),
      ...(shown.length || name ? shown : ['None']),
    ],
  };
}

function labelled(block: Row, labels: Readonly<Record<string, string>>): string[] {
  return Object.entries(labels).map(([key, label]) => {
    const value = dayOf(block[key]);
    return value && label ? `${label}: ${value}` : value;
  });
}

/** A document's name, then its details. */
function inWords(document: string): string {
  const [name, ...details] = document.split(FORMATS.STRING_SEPARATOR_3).filter(Boolean);
  return details.length ? `${name} (${details.join(', ')})` : textOf(name);
}
