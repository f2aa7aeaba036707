// The WHO Child Growth Standards (2006): length or height, and weight, for each completed month from birth to five years.
import tables from './tables.json';
import type { ChartType, ReferenceRow } from './types';

type Sex = 'girls' | 'boys';

export const lastMonth = 60;

const { GrowthStandardHeights, GrowthStandardWeights, GrowthPercentileHeights, GrowthPercentileWeights } = tables;

const rowsOf = (lines: typeof GrowthStandardHeights.girls): ReferenceRow[] =>
  lines.SD0.map((_, months) => {
    const values = Object.entries(lines).map(([line, byMonth]) => [line, byMonth[months]]);
    return { months, ...Object.fromEntries(values) };
  });

const standardsOf = (sex: Sex) => ({
  heights: rowsOf(GrowthStandardHeights[sex]),
  weights: rowsOf(GrowthStandardWeights[sex]),
});

const standards = { girls: standardsOf('girls'), boys: standardsOf('boys') };

const sexOf = (gender?: string | number): Sex => (String(gender) === '0' ? 'boys' : 'girls');

/** Each list goes by the whole month. */
export const getStandardDatasets = (gender?: string | number) => standards[sexOf(gender)];

const getPercentileDatasets = (gender?: string | number) => ({
  height: GrowthPercentileHeights[sexOf(gender)],
  weight: GrowthPercentileWeights[sexOf(gender)],
});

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

/** For a value in centimetres or kilograms; empty for a month that the tables don't have. */
export function getPercentileLabel(kind: ChartType, gender: string | number | undefined, month: number, value: number) {
  const lines = getPercentileDatasets(gender)[kind];
  if (lines.P50[month] === undefined || Number.isNaN(value)) return '';
  const band = bands.find(([line]) => value >= (lines[line][month] ?? Number.NaN));
  return `${band?.[1] ?? '0.01th'} percentile`;
}
