import { fileType, removeSpecialCharacters } from './file-name';

it.each([
  ['PLAN.PDF', 'pdf', 'PLAN.pdf'],
  ['plan.rev2.PDF', 'pdf', 'planrev2.pdf'],
  ['plan.Pdf', 'pdf', 'plan.pdf'],
  ['x.pdf.exe', 'exe', 'xpdf.exe'],
  ['PDF deck (1) #2.JPG', 'jpg', 'pdf_deck_1_2.JPG'],
  ['a-b_c@d=[e].png', 'png', 'a-b_c@d=[e].png'],
  ['план.pdf', 'pdf', '.pdf'],
  ['general plan', '', '.general_plan'],
])('takes the picked file %s for type "%s" and keeps it as a prefix and %s', (picked, type, kept) => {
  expect(fileType(picked)).toBe(type);
  const name = removeSpecialCharacters(picked);
  expect(name).toMatch(/^[A-Za-z0-9]{6}_/);
  expect(name.slice(7)).toBe(kept);
});
