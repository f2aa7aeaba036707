/** Creates a PDF file whose pages show their numbers. The text on the first page is a link. */
export function createPDF(pageCount: number, linkURL = 'https://example.org/'): Buffer {
  const pageNumbers = Array.from({ length: pageCount }, (_, index) => index + 1);
  // Objects 1 to 3 are the catalog, the page list and the font. Each page adds two objects: the page itself and its
  // text.
  const getPageObject = (pageNumber: number) => 2 + 2 * pageNumber;
  const pageReferences = pageNumbers.map((pageNumber) => `${getPageObject(pageNumber)} 0 R`).join(' ');
  const linkAnnotation = `/Annots [<< /Subtype /Link /Rect [60 680 400 760] /A << /S /URI /URI (${linkURL}) >> >>]`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pageCount} /MediaBox [0 0 595 842] /Kids [${pageReferences}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    ...pageNumbers.flatMap((pageNumber) => {
      const text = `BT /F 48 Tf 60 700 Td (Sheet ${pageNumber}) Tj ET`;
      const textObject = getPageObject(pageNumber) + 1;
      const annotations = pageNumber === 1 ? linkAnnotation : '';
      return [
        `<< /Type /Page /Parent 2 0 R /Resources << /Font << /F 3 0 R >> >> /Contents ${textObject} 0 R ${annotations} >>`,
        `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
      ];
    }),
  ];

  let body = '%PDF-1.4\n';
  // A PDF ends with a table of the positions where its objects begin.
  let positionTable = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    positionTable += `${String(body.length).padStart(10, '0')} 00000 n \n`;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF`;
  return Buffer.from(`${body}${positionTable}${trailer}`);
}
