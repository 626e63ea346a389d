import { PDFDict, PDFDocument, PDFName, type PDFPage, PDFRawStream, decodePDFRawStream } from '@cantoo/pdf-lib';

/** What a paper of the local server says, page after page; its fonts tell which letter each of their signs stands for. */
export async function pdfText(file: Uint8Array): Promise<string> {
  const paper = await PDFDocument.load(file);
  return paper.getPages().map(textOf).join('\n');
}

function textOf({ node }: PDFPage): string {
  const fonts = node.Resources()?.lookup(PDFName.of('Font'), PDFDict);
  const contents = node.Contents();
  if (!(contents instanceof PDFRawStream)) return '';
  let letters = new Map<string, string>();
  let text = '';
  for (const [, font, line] of decoded(contents).matchAll(/\/(\w+) [\d.]+ Tf|\[(.*?)\] TJ/g)) {
    if (font) letters = lettersOf(fonts?.lookup(PDFName.of(font), PDFDict));
    else for (const [sign] of (line ?? '').matchAll(/[0-9a-f]{4}(?=[0-9a-f]*>)/g)) text += letters.get(sign) ?? '';
  }
  return text;
}

function lettersOf(font: PDFDict | undefined): Map<string, string> {
  const table = font?.lookup(PDFName.of('ToUnicode'));
  if (!(table instanceof PDFRawStream)) return new Map();
  const ranges = decoded(table).matchAll(/<([0-9a-f]{4})> <[0-9a-f]{4}> \[(.*?)\]/g);
  const letters = [...ranges].flatMap(([, first = '', codes = '']) =>
    [...codes.matchAll(/<([0-9a-f ]*)>/g)].map(([, code = ''], index): [string, string] => [
      (parseInt(first, 16) + index).toString(16).padStart(4, '0'),
      String.fromCharCode(...(code.match(/\w{4}/g) ?? []).map((unit) => parseInt(unit, 16))),
    ]),
  );
  return new Map(letters);
}

function decoded(stream: PDFRawStream): string {
  return Buffer.from(decodePDFRawStream(stream).decode()).toString('latin1');
}
