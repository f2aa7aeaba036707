const fonts = { plain: 'Helvetica', bold: 'Helvetica-Bold', title: 'Times-Bold', sign: 'Times-BoldItalic' };
const inks = { black: '0.1 0.1 0.1', gray: '0.45 0.45 0.45', blue: '0.16 0.27 0.47' };

type Pen = { font?: keyof typeof fonts; size?: number; ink?: keyof typeof inks };

/** A5, in points. */
const [width, height, margin] = [420, 595, 30];

/** The standard fonts know Latin-1 and no more. In hexadecimal no name can end its text early. */
const encoded = (words: string) =>
  Buffer.from(words.replace(/[‘’]/g, "'").replace(/[^ -~¡-ÿ]/gu, '?'), 'latin1').toString('hex');

/** One page of a PDF, written from the top down. */
export class Sheet {
  private readonly strokes: string[] = [];
  /** Of the last line, from the top. */
  private depth = margin;

  /** One text, or several by their distance from the left margin. */
  line(texts: string | Record<number, string>, { font = 'plain', size = 10, ink = 'black' }: Pen = {}): this {
    this.depth += size * 1.5;
    for (const [left, words] of Object.entries(typeof texts === 'string' ? { 0: texts } : texts)) {
      const place = `${margin + Number(left)} ${height - this.depth}`;
      this.strokes.push(`BT /${font} ${size} Tf ${size / 40} Tc ${inks[ink]} rg ${place} Td <${encoded(words)}> Tj ET`);
    }
    return this;
  }

  rule(thickness = 0.5, left = 0): this {
    this.depth += 8;
    const box = `${margin + left} ${height - this.depth} ${width - 2 * margin - left} ${thickness}`;
    this.strokes.push(`${inks.blue} rg ${box} re f`);
    return this;
  }

  gap(points = 8): this {
    this.depth += points;
    return this;
  }

  /** Goes on so far above the bottom. */
  foot(points: number): this {
    this.depth = height - points;
    return this;
  }

  get pdf(): Uint8Array<ArrayBuffer> {
    const content = this.strokes.join('\n');
    const known = Object.entries(fonts).map(
      ([name, face]) => `/${name} << /Type /Font /Subtype /Type1 /BaseFont /${face} /Encoding /WinAnsiEncoding >>`,
    );
    const resources = `/Resources << /Font << ${known.join(' ')} >> >>`;
    const objects = [
      '<< /Type /Catalog /Pages 2 0 R >>',
      '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${width} ${height}] ${resources} /Contents 4 0 R >>`,
      `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    ];
    let body = '%PDF-1.4\n';
    let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
    for (const [index, object] of objects.entries()) {
      table += `${String(body.length).padStart(10, '0')} 00000 n \n`;
      body += `${index + 1} 0 obj\n${object}\nendobj\n`;
    }
    const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`;
    return new TextEncoder().encode(body + table + trailer);
  }
}
