import type { Point } from './contours.ts';

export type Glyph = { code: number; width: number; contours: Point[][] };

type Font = { family: string; unitsPerEm: number; ascent: number; glyphs: Glyph[] };

const u16 = (...values: number[]) => values.flatMap((value) => [(value >> 8) & 255, value & 255]);
const u32 = (...values: number[]) => values.flatMap((value) => u16(value >>> 16, value));
const zeros = (count: number): number[] => Array(count).fill(0);
const padded = (bytes: number[]) => [...bytes, ...zeros(-bytes.length & 3)];
const highest = (values: number[]) => Math.max(0, ...values);
const lowest = (values: number[]) => Math.min(...(values.length ? values : [0]));

const version1 = 0x10000;
const windowsUnicode = [3, 1];
const english = 0x409;

/** A TrueType font of plain outlines. */
export function writeFont({ family, unitsPerEm, ascent, glyphs }: Font): Uint8Array {
  // The first glyph stands for every character that the font lacks, and draws nothing.
  const all = [{ code: 0, width: unitsPerEm, contours: [] }, ...glyphs.toSorted((one, other) => one.code - other.code)];
  const codes = all.slice(1).map(({ code }) => code);
  const outlines = all.map(({ contours }) => writeContours(contours));
  const box = boxOf(all.flatMap(({ contours }) => contours));
  const descent = unitsPerEm - ascent;

  return writeTables({
    'OS/2': [
      ...u16(4, unitsPerEm, 400, 5, 0),
      ...zeros(32), // Raised and lowered letters, the line through a text, the kind of face.
      ...u32(0, 1 << 28, 0, 0, 0x20202020), // Characters for private use; no maker.
      ...u16(0x40, lowest(codes), highest(codes), ascent, -descent, 0, ascent, descent),
      ...u32(1, 0),
      ...u16(0, 0, 0, 32, 0),
    ],
    cmap: writeCodes(codes),
    glyf: outlines.flat(),
    head: [
      ...u32(version1, version1, 0, 0x5f0f3cf5),
      ...u16(0, unitsPerEm),
      ...zeros(16), // No date, so that each build gives the same file.
      ...u16(...box, 0, 8, 2, 1, 0),
    ],
    hhea: [
      ...u32(version1),
      ...u16(ascent, -descent, 0, highest(all.map(({ width }) => width)), 0, 0, box[2], 1),
      ...zeros(14),
      ...u16(all.length),
    ],
    hmtx: all.flatMap(({ width, contours }) => u16(width, boxOf(contours)[0])),
    loca: u32(...[...outlines, []].map((_, index) => outlines.slice(0, index).flat().length)),
    maxp: [
      ...u32(version1),
      ...u16(all.length),
      ...u16(highest(all.map(({ contours }) => contours.flat().length))),
      ...u16(highest(all.map(({ contours }) => contours.length)), 0, 0, 2),
      ...zeros(16),
    ],
    name: writeNames([family, 'Regular', `${family} 1.0`, family, 'Version 1.0', family]),
    post: [...u32(3 * version1), ...zeros(28)],
  });
}

/** Left, bottom, right, top. */
function boxOf(contours: Point[][]): [number, number, number, number] {
  const xs = contours.flat().map(({ x }) => x);
  const ys = contours.flat().map(({ y }) => y);
  return [lowest(xs), lowest(ys), highest(xs), highest(ys)];
}

function writeContours(contours: Point[][]): number[] {
  const points = contours.flat();
  if (!points.length) return [];
  const ends = contours.map((_, index) => contours.slice(0, index + 1).flat().length - 1);
  const steps = (values: number[]) => u16(...values.map((value, index) => value - (values[index - 1] ?? 0)));
  const [onCurve, overlapping] = [1, 0x40];
  return padded([
    ...u16(contours.length, ...boxOf(contours), ...ends, 0),
    ...points.map((_, index) => (index ? onCurve : onCurve | overlapping)),
    ...steps(points.map(({ x }) => x)),
    ...steps(points.map(({ y }) => y)),
  ]);
}

/** Which glyph each character has. The format asks for one more character at the end. */
function writeCodes(codes: number[]): number[] {
  const all = [...codes, 0xffff];
  const toGlyphs = [...codes.map((code, index) => index + 1 - code), 1];
  const hints = [2 * all.length, ...searchHints(all.length, 2)];
  const table = u16(...hints, ...all, 0, ...all, ...toGlyphs, ...zeros(all.length));
  return [...u16(0, 1, ...windowsUnicode), ...u32(12), ...u16(4, table.length + 6, 0), ...table];
}

/** Numbers by which a reader finds an entry in a list of this length faster. */
function searchHints(count: number, entrySize: number): number[] {
  const power = Math.floor(Math.log2(count));
  const range = entrySize * 2 ** power;
  return [range, power, entrySize * count - range];
}

/** The font's names, in the order of their ids. */
function writeNames(names: string[]): number[] {
  const texts = names.map((name) => u16(...Array.from(name, (letter) => letter.charCodeAt(0))));
  const list = texts.flatMap((text, index) =>
    u16(...windowsUnicode, english, index + 1, text.length, texts.slice(0, index).flat().length),
  );
  return [...u16(0, names.length, 6 + list.length), ...list, ...texts.flat()];
}

/** The tables, behind a list of where each one lies. */
function writeTables(tables: Record<string, number[]>): Uint8Array {
  const entries = Object.entries(tables);
  const head = [...u32(version1), ...u16(entries.length, ...searchHints(entries.length, 16))];
  const places: number[] = [];
  const body: number[] = [];
  let headTable = 0;
  for (const [name, table] of entries) {
    const offset = head.length + 16 * entries.length + body.length;
    if (name === 'head') headTable = offset;
    places.push(...Buffer.from(name), ...u32(sumOf(table), offset, table.length));
    body.push(...padded(table));
  }
  const file = Uint8Array.from([...head, ...places, ...body]);
  // One field brings the sum of the whole file to the number that every font has.
  new DataView(file.buffer).setUint32(headTable + 8, 0xb1b0afba - sumOf([...file]));
  return file;
}

const sumOf = (table: number[]) =>
  table.reduce((sum, byte, index) => (sum + byte * 256 ** (3 - (index % 4))) % 2 ** 32, 0);
