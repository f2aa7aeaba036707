// Writes the icon font from the drawings beside this file. Usage: npm run icons
import { writeFileSync } from 'node:fs';

import codes from '../../src/assets/fonts/zerodovuzaraz.json' with { type: 'json' };
import { contoursOf, type Point } from './contours.ts';
import { drawings } from './drawings.ts';
import { type Glyph, writeFont } from './trueType.ts';

const family = 'zerodovuzaraz';
const unitsPerEm = 1024;
const ascent = 960;
const scale = unitsPerEm / 24;

function glyphOf(name: keyof typeof codes): Glyph {
  const { path, isFilled, width = unitsPerEm } = drawings[name];
  const place = ({ x, y }: Point) => ({
    x: Math.round(x * scale + (width - unitsPerEm) / 2),
    y: Math.round(ascent - y * scale),
  });
  return { code: codes[name], width, contours: contoursOf(path, 2, isFilled).map((contour) => contour.map(place)) };
}

const space: Glyph = { code: 0x20, width: unitsPerEm / 2, contours: [] };
const icons = (Object.keys(codes) as (keyof typeof codes)[]).map(glyphOf);

writeFileSync(
  new URL(`../../src/assets/fonts/${family}.ttf`, import.meta.url),
  writeFont({ family, unitsPerEm, ascent, glyphs: [space, ...icons] }),
);
