import type { Point } from './contours.ts';

export type Glyph = { characterCode: number; width: number; contours: Point[][] };

type Font = { family: string; unitsPerEm: number; ascent: number; glyphs: Glyph[] };

type BoundingBox = { left: number; bottom: number; right: number; top: number };

// Font files store numbers in big-endian order.
const encodeInt16 = (...values: number[]) => values.flatMap((value) => [(value >> 8) & 255, value & 255]);
const encodeInt32 = (...values: number[]) => values.flatMap((value) => encodeInt16(value >>> 16, value));
const zeros = (count: number): number[] => Array(count).fill(0);
const padToFourBytes = (bytes: number[]) => [...bytes, ...zeros(-bytes.length & 3)];

const getMax = (values: number[]) => Math.max(0, ...values);
const getMin = (values: number[]) => Math.min(...(values.length ? values : [0]));

/** Version 1.0: the upper 16 bits contain the version number. */
const version1 = 0x10000;
/** Platform 3 is Windows, and its encoding 1 is Unicode. */
const platformAndEncodingIDs = [3, 1];
const englishLanguageID = 0x409;

export function createFont({ family, unitsPerEm, ascent, glyphs }: Font): Uint8Array {
  // Programs show the first glyph instead of characters that the font doesn't contain. This glyph is empty.
  const missingGlyph: Glyph = { characterCode: 0, width: unitsPerEm, contours: [] };
  const sortedGlyphs = glyphs.toSorted((a, b) => a.characterCode - b.characterCode);
  const allGlyphs = [missingGlyph, ...sortedGlyphs];
  const characterCodes = sortedGlyphs.map((glyph) => glyph.characterCode);
  const outlines = allGlyphs.map(({ contours }) => encodeOutline(contours));
  // The last offset is the end of the last outline.
  const outlineOffsets = [...outlines, []].map((_, index) => outlines.slice(0, index).flat().length);
  const { left, bottom, right, top } = getBoundingBox(allGlyphs.flatMap(({ contours }) => contours));
  const maxWidth = getMax(allGlyphs.map(({ width }) => width));
  const maxPointCount = getMax(allGlyphs.map(({ contours }) => contours.flat().length));
  const maxContourCount = getMax(allGlyphs.map(({ contours }) => contours.length));
  const descent = unitsPerEm - ascent;

  return createFontFile({
    'OS/2': [
      ...encodeInt16(4, unitsPerEm, 400, 5, 0), // Version, average width, normal weight, normal width, no restrictions.
      ...zeros(32), // Subscript, superscript, strikeout and classification.
      ...encodeInt32(0, 1 << 28, 0, 0), // The font contains characters for private use.
      ...encodeInt32(0x20202020), // Vendor: four spaces.
      ...encodeInt16(0x40, getMin(characterCodes), getMax(characterCodes)), // Regular style, first and last character.
      ...encodeInt16(ascent, -descent, 0, ascent, descent), // Line metrics, for all systems and for Windows.
      ...encodeInt32(1, 0), // Code pages: Latin.
      ...encodeInt16(0, 0, 0, 32, 0), // Heights of letters, default character, space character, context length.
    ],
    cmap: createCharacterMap(characterCodes),
    glyf: outlines.flat(),
    head: [
      ...encodeInt32(version1, version1, 0, 0x5f0f3cf5), // Versions, checksum (written later), magic number.
      ...encodeInt16(0, unitsPerEm),
      ...zeros(16), // Without dates, each build creates the same file.
      ...encodeInt16(left, bottom, right, top),
      ...encodeInt16(0, 8, 2, 1, 0), // Style, smallest readable size, direction, long offsets in `loca`, format.
    ],
    hhea: [
      ...encodeInt32(version1),
      ...encodeInt16(ascent, -descent, 0, maxWidth), // Line metrics and largest width.
      ...encodeInt16(0, 0, right, 1), // Margins, largest extent, upright cursor.
      ...zeros(14),
      ...encodeInt16(allGlyphs.length),
    ],
    hmtx: allGlyphs.flatMap(({ width, contours }) => encodeInt16(width, getBoundingBox(contours).left)),
    loca: encodeInt32(...outlineOffsets),
    maxp: [
      ...encodeInt32(version1),
      ...encodeInt16(allGlyphs.length, maxPointCount, maxContourCount, 0, 0, 2), // No composite glyphs, two zones.
      ...zeros(16),
    ],
    name: createNameTable([family, 'Regular', `${family} 1.0`, family, 'Version 1.0', family]),
    post: [...encodeInt32(3 * version1), ...zeros(28)], // Version 3: the glyphs have no names.
  });
}

function getBoundingBox(contours: Point[][]): BoundingBox {
  const xValues = contours.flat().map(({ x }) => x);
  const yValues = contours.flat().map(({ y }) => y);
  return { left: getMin(xValues), bottom: getMin(yValues), right: getMax(xValues), top: getMax(yValues) };
}

function encodeOutline(contours: Point[][]): number[] {
  const points = contours.flat();
  if (!points.length) return [];
  const { left, bottom, right, top } = getBoundingBox(contours);
  // TrueType stores the points of all contours in one list. Each contour ends at one of these indexes.
  const lastPointIndexes = contours.map((_, index) => {
    const pointsUpToThisContour = contours.slice(0, index + 1).flat();
    return pointsUpToThisContour.length - 1;
  });
  const onCurveFlag = 1;
  const canOverlapFlag = 0x40;
  const flags = points.map(() => onCurveFlag);
  // The flag of the first point says that the contours of this glyph can overlap.
  flags[0] = onCurveFlag | canOverlapFlag;
  /** TrueType stores how far each point is from the previous one. */
  const encodeCoordinates = (coordinates: number[]) => {
    const distances = coordinates.map((coordinate, index) => coordinate - (coordinates[index - 1] ?? 0));
    return encodeInt16(...distances);
  };
  return padToFourBytes([
    ...encodeInt16(contours.length, left, bottom, right, top, ...lastPointIndexes),
    ...encodeInt16(0), // The length of the instructions for small font sizes. This font has none.
    ...flags,
    ...encodeCoordinates(points.map(({ x }) => x)),
    ...encodeCoordinates(points.map(({ y }) => y)),
  ]);
}

/**
 * Creates the font's table that maps characters to glyphs. TrueType divides the characters into segments, which are
 * ranges of character codes. Here, each segment contains one character.
 */
function createCharacterMap(characterCodes: number[]): number[] {
  // The last character must be 0xffff, which has no glyph.
  const endCharacter = 0xffff;
  const lastCharacters = [...characterCodes, endCharacter];
  const firstCharacters = lastCharacters;
  // Character code + offset = index of the glyph.
  const glyphOffsets = lastCharacters.map((code, index) => {
    // Glyph 0 is for missing characters, so the first character has glyph 1.
    const glyphIndex = code === endCharacter ? 0 : index + 1;
    return glyphIndex - code;
  });
  const segmentCount = lastCharacters.length;
  const bytesPerCharacter = 2;
  const segmentTable = [
    ...encodeInt16(segmentCount * bytesPerCharacter),
    ...encodeInt16(...getBinarySearchFields(segmentCount, bytesPerCharacter)),
    ...encodeInt16(...lastCharacters),
    ...encodeInt16(0), // A separator.
    ...encodeInt16(...firstCharacters),
    ...encodeInt16(...glyphOffsets),
    ...encodeInt16(...zeros(segmentCount)), // No lists of glyphs, because the offsets are enough.
  ];
  const headerLength = 6;
  const subtableLength = headerLength + segmentTable.length;
  const subtable = [...encodeInt16(4, subtableLength, 0), ...segmentTable]; // Format 4, length, language.
  const subtableOffset = 12;
  const tableHeader = [
    ...encodeInt16(0, 1), // Version, one subtable.
    ...encodeInt16(...platformAndEncodingIDs),
    ...encodeInt32(subtableOffset),
  ];
  return [...tableHeader, ...subtable];
}

/** Returns three numbers that TrueType requires before each sorted list. Programs use them to search the list. */
function getBinarySearchFields(entryCount: number, entrySize: number): number[] {
  const exponent = Math.floor(Math.log2(entryCount));
  const searchRange = entrySize * 2 ** exponent;
  return [searchRange, exponent, entrySize * entryCount - searchRange];
}

/**
 * Creates the table of the font's names, such as its family and style. `names` must be in the order of TrueType's name
 * ids, which begin with 1.
 */
function createNameTable(names: string[]): number[] {
  const encodeText = (text: string) => encodeInt16(...Array.from(text, (letter) => letter.charCodeAt(0)));
  // The table consists of a header, an entry for each name, and the texts of all names.
  const entries: number[] = [];
  const texts: number[] = [];
  for (const [index, name] of names.entries()) {
    const nameID = index + 1;
    const text = encodeText(name);
    const positionInTexts = texts.length;
    entries.push(...encodeInt16(...platformAndEncodingIDs, englishLanguageID, nameID, text.length, positionInTexts));
    texts.push(...text);
  }
  const headerLength = 6;
  const textsOffset = headerLength + entries.length;
  const header = encodeInt16(0, names.length, textsOffset); // Version, number of names, and start of the texts.
  return [...header, ...entries, ...texts];
}

/** Creates the font file from its tables. The file begins with a list of the tables and their positions. */
function createFontFile(tables: Record<string, number[]>): Uint8Array {
  const tableEntries = Object.entries(tables);
  const entrySize = 16;
  const header = [
    ...encodeInt32(version1), // The version of the file format.
    ...encodeInt16(tableEntries.length),
    ...encodeInt16(...getBinarySearchFields(tableEntries.length, entrySize)), // For searching the list of tables.
  ];
  const tableList: number[] = [];
  const content: number[] = [];
  const tableOffsets: Record<string, number> = {};
  const contentStart = header.length + entrySize * tableEntries.length;
  for (const [name, table] of tableEntries) {
    const offset = contentStart + content.length;
    tableOffsets[name] = offset;
    tableList.push(...Buffer.from(name), ...encodeInt32(getChecksum(table), offset, table.length));
    content.push(...padToFourBytes(table));
  }
  const fontFile = Uint8Array.from([...header, ...tableList, ...content]);

  // Every font file must have this checksum. So the adjustment field, which is still 0, gets the difference.
  const requiredChecksum = 0xb1b0afba;
  const missingAmount = requiredChecksum - getChecksum([...fontFile]);
  // The table "head" begins with two version numbers of 4 bytes each. The adjustment field follows them.
  const adjustmentFieldOffset = (tableOffsets.head as number) + 8;
  // A negative amount wraps around at 32 bits, like the checksum.
  new DataView(fontFile.buffer).setUint32(adjustmentFieldOffset, missingAmount);
  return fontFile;
}

/** Reads each four bytes as a 32-bit number, and adds up these numbers. The sum has 32 bits, too. */
const getChecksum = (bytes: number[]) =>
  bytes.reduce((sum, byte, index) => (sum + byte * 256 ** (3 - (index % 4))) % 2 ** 32, 0);
