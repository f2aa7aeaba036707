// The PDF reader fetches its worker, its fonts and its decoders by address, so they stand beside the built app.
import { cpSync } from 'node:fs';
import { basename, join } from 'node:path';

const target = join(process.env.WEB_BUILD || 'dist', 'pdfjs');

for (const part of ['build/pdf.worker.min.mjs', 'standard_fonts', 'wasm', 'LICENSE']) {
  cpSync(join('node_modules/pdfjs-dist', part), join(target, basename(part)), { recursive: true });
}
