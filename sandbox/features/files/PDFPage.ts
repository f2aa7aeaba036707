const fonts = { plain: 'Helvetica', bold: 'Helvetica-Bold', title: 'Times-Bold', signature: 'Times-BoldItalic' };
const colors = { black: '0.1 0.1 0.1', gray: '0.45 0.45 0.45', blue: '0.16 0.27 0.47' };

type TextStyle = { font?: keyof typeof fonts; size?: number; color?: keyof typeof colors };

/** Size A5, in points. */
const page = { width: 420, height: 595, margin: 30 };

/** Encodes a text as hexadecimal digits. In plain text, a bracket could end the PDF's string too early. */
function encodeText(text: string) {
  // The standard fonts only support Latin-1.
  const latinText = text.replace(/[‘’]/g, "'").replace(/[^ -~¡-ÿ]/gu, '?');
  return Buffer.from(latinText, 'latin1').toString('hex');
}

/** Creates a PDF with one page. Each method adds something below the previous content. */
export class PDFPage {
  /** Commands in the language of PDF, such as "BT … ET" for a text and "re f" for a filled rectangle. */
  private readonly drawingCommands: string[] = [];
  /** The distance of the last line from the top of the page, in points. */
  private offset = page.margin;

  /**
   * Adds a line with one text or several texts. For several texts, pass an object whose keys are the distances of the
   * texts from the left margin.
   */
  addLine(
    texts: string | Record<number, string>,
    { font = 'plain', size = 10, color = 'black' }: TextStyle = {},
  ): this {
    this.offset += size * 1.5;
    const textsByDistance = typeof texts === 'string' ? { 0: texts } : texts;
    // Sets the font (Tf), the letter spacing (Tc) and the colour (rg).
    const textStyle = `/${font} ${size} Tf ${size / 40} Tc ${colors[color]} rg`;
    for (const [distance, text] of Object.entries(textsByDistance)) {
      const position = `${page.margin + Number(distance)} ${page.height - this.offset}`;
      this.drawingCommands.push(`BT ${textStyle} ${position} Td <${encodeText(text)}> Tj ET`);
    }
    return this;
  }

  /** Adds a horizontal line that ends at the right margin. */
  addRule({ thickness = 0.5, left = 0 } = {}): this {
    this.offset += 8;
    const position = `${page.margin + left} ${page.height - this.offset}`;
    const size = `${page.width - 2 * page.margin - left} ${thickness}`;
    this.drawingCommands.push(`${colors.blue} rg ${position} ${size} re f`);
    return this;
  }

  /** Adds an empty space. With a negative number, the next content starts further up. */
  addSpace(points = 8): this {
    this.offset += points;
    return this;
  }

  /** Moves the position of the next line to this distance from the bottom of the page. */
  moveToBottom(distance: number): this {
    this.offset = page.height - distance;
    return this;
  }

  toBytes(): Uint8Array<ArrayBuffer> {
    const content = this.drawingCommands.join('\n');
    const fontEntries = Object.entries(fonts).map(
      ([name, baseFont]) =>
        `/${name} << /Type /Font /Subtype /Type1 /BaseFont /${baseFont} /Encoding /WinAnsiEncoding >>`,
    );
    const resources = `/Resources << /Font << ${fontEntries.join(' ')} >> >>`;
    const objects = [
      '<< /Type /Catalog /Pages 2 0 R >>',
      '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${page.width} ${page.height}] ${resources} /Contents 4 0 R >>`,
      `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    ];
    let body = '%PDF-1.4\n';
    let objectPositions = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
    for (const [index, object] of objects.entries()) {
      objectPositions += `${String(body.length).padStart(10, '0')} 00000 n \n`;
      body += `${index + 1} 0 obj\n${object}\nendobj\n`;
    }
    const trailer = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`;
    return new TextEncoder().encode(body + objectPositions + trailer);
  }
}
