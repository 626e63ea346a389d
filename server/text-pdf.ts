/** A PDF file of one page, with a heading and lines of plain ASCII text. */
export function textPdf(heading: string, lines: readonly string[]): string {
  const escape = (text: string): string => text.replace(/[\\()]/g, '\\$&');
  const text = [
    'BT /F1 20 Tf 60 770 Td 18 TL',
    `(${escape(heading)}) Tj T* /F1 11 Tf`,
    ...lines.map((line) => `T* (${escape(line)}) Tj`),
    'ET',
  ].join('\n');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ].map((object, index) => `${index + 1} 0 obj\n${object}\nendobj\n`);

  let file = '%PDF-1.4\n';
  const offsets = objects.map((object) => {
    const offset = file.length;
    file += object;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}`;
  return `${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
}
