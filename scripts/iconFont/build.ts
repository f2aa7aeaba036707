// Creates the icon font from the drawings in this folder. Usage: npm run icons
import { writeFileSync } from 'node:fs';

import characterCodes from '../../src/assets/fonts/zerodovuzaraz.json' with { type: 'json' };
import { createContours, type Point } from './contours.ts';
import { drawings } from './drawings.ts';
import { createFont, type Glyph } from './trueType.ts';

type IconName = keyof typeof characterCodes;

const family = 'zerodovuzaraz';
const unitsPerEm = 1024;
const ascent = 960;
/** The width and height of the grid on which the icons are drawn. */
const gridSize = 24;
const fontUnitsPerGridUnit = unitsPerEm / gridSize;

function createGlyph(name: IconName): Glyph {
  const { path, isFilled, width = unitsPerEm } = drawings[name];
  const leftMargin = (width - unitsPerEm) / 2;
  /** Converts a point of a drawing. Also flips y, which increases downwards in SVG, but upwards in fonts. */
  const convertToFontUnits = ({ x, y }: Point) => ({
    x: Math.round(x * fontUnitsPerGridUnit + leftMargin),
    y: Math.round(ascent - y * fontUnitsPerGridUnit),
  });
  const contoursOnGrid = createContours(path, { penWidth: 2, isFilled });
  const contours = contoursOnGrid.map((contour) => contour.map(convertToFontUnits));
  return { characterCode: characterCodes[name], width, contours };
}

const space: Glyph = { characterCode: 0x20, width: unitsPerEm / 2, contours: [] };
const icons = (Object.keys(characterCodes) as IconName[]).map(createGlyph);

writeFileSync(
  new URL(`../../src/assets/fonts/${family}.ttf`, import.meta.url),
  createFont({ family, unitsPerEm, ascent, glyphs: [space, ...icons] }),
);
