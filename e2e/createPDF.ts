/** A PDF of so many pages, each with its number on it; the first has a link over its words. */
export function createPDF(count: number, link = 'https://example.org/'): Buffer {
  const numbers = Array.from({ length: count }, (_, index) => index + 1);
  const linkNote = `/Annots [<< /Subtype /Link /Rect [60 680 400 760] /A << /S /URI /URI (${link}) >> >>]`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${count} /MediaBox [0 0 595 842] /Kids [${numbers.map((n) => `${2 + 2 * n} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    ...numbers.flatMap((n) => {
      const words = `BT /F 48 Tf 60 700 Td (Sheet ${n}) Tj ET`;
      return [
        `<< /Type /Page /Parent 2 0 R /Resources << /Font << /F 3 0 R >> >> /Contents ${3 + 2 * n} 0 R ${n === 1 ? linkNote : ''} >>`,
        `<< /Length ${words.length} >>\nstream\n${words}\nendstream`,
      ];
    }),
  ];
  let body = '%PDF-1.4\n';
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    table += `${String(body.length).padStart(10, '0')} 00000 n \n`;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  return Buffer.from(
    `${body}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF`,
  );
}
