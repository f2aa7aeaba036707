// The WHO Child Growth Standards (2006): length or height, and weight, for each completed month from birth to five years.
import tables from './tables.json';
import type { ChartType, ReferenceRow } from './types';

export const lastMonth = 60;

const standardLines = { height: tables.GrowthStandardHeights, weight: tables.GrowthStandardWeights };
const percentileLines = { height: tables.GrowthPercentileHeights, weight: tables.GrowthPercentileWeights };

/** A child whose record names no sex is held against neither standard. */
export function sexOf(gender?: string | number) {
  if (String(gender) === '1') return 'girls';
  return String(gender) === '0' ? 'boys' : undefined;
}

/** Each list goes by the whole month. Without a sex there are only the months. */
export function getStandardDatasets(gender?: string | number) {
  const sex = sexOf(gender);
  return { heights: rowsOf(sex && standardLines.height[sex]), weights: rowsOf(sex && standardLines.weight[sex]) };
}

const rowsOf = (lines: Partial<typeof standardLines.height.girls> = {}): ReferenceRow[] =>
  Array.from({ length: lastMonth + 1 }, (_, months) => {
    const values = Object.entries(lines).map(([line, byMonth]) => [line, byMonth[months]]);
    return { months, ...Object.fromEntries(values) };
  });

/** A newborn loses weight before it gains: bent like this, the first month's lines are the WHO's daily ones to 50 g. */
const newbornBend = 1.35;

/** Where a line lies at an exact age, between the two months around it. The last month's holds until the next one. */
function lineAt(kind: ChartType, months: number, byMonth: number[]): number {
  const before = byMonth[Math.floor(months)] ?? Number.NaN;
  const after = byMonth[Math.ceil(months)] ?? before;
  const isNewbornWeight = kind === 'weight' && months < 1;
  return before + (after - before) * (isNewbornWeight ? months ** newbornBend : months % 1);
}

/** From 2 SD below the median to 2 SD above it. */
export function getExpectedRange(kind: ChartType, gender: string | number | undefined, months: number) {
  const sex = sexOf(gender);
  if (!sex) return undefined;
  const { SD2neg, SD2 } = standardLines[kind][sex];
  return { least: lineAt(kind, months, SD2neg), most: lineAt(kind, months, SD2) };
}

/** Each band begins at its line. */
const bands = [
  ['P999', '99.9th'],
  ['P99', '99th'],
  ['P97', '97th'],
  ['P95', '95th'],
  ['P90', '90th'],
  ['P85', '85th'],
  ['P75', '75th'],
  ['P50', '50th'],
  ['P25', '25th'],
  ['P15', '15th'],
  ['P10', '10th'],
  ['P5', '5th'],
  ['P3', '3rd'],
  ['P1', '1st'],
] as const;

/** For a value in centimetres or kilograms; empty for an age that the tables don't have, and without a sex. */
export function getPercentileLabel(
  kind: ChartType,
  gender: string | number | undefined,
  months: number,
  value: number,
) {
  const sex = sexOf(gender);
  const lines = sex && percentileLines[kind][sex];
  if (!lines || Number.isNaN(lineAt(kind, months, lines.P50)) || Number.isNaN(value)) return '';
  const band = bands.find(([line]) => value >= lineAt(kind, months, lines[line]));
  return `${band?.[1] ?? '0.01th'} percentile`;
}
