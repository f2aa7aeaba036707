// Copies the worker, the fonts and the decoders of the PDF viewer into the web build. The viewer fetches them by their
// URLs.
import { cpSync } from 'node:fs';
import { basename, join } from 'node:path';

const targetFolder = join(process.env.WEB_BUILD || 'dist', 'pdfjs');

for (const path of ['build/pdf.worker.min.mjs', 'standard_fonts', 'wasm', 'LICENSE']) {
  cpSync(join('node_modules/pdfjs-dist', path), join(targetFolder, basename(path)), { recursive: true });
}
