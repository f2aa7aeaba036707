// The WHO Child Growth Standards (2006), by month of age from birth to five years.
import tables from './tables.json';
import type { ChartType, ReferenceRow } from './types';

export const lastMonthInGrowthStandards = 60;

const standardTables = { height: tables.GrowthStandardHeights, weight: tables.GrowthStandardWeights };
const percentileTables = { height: tables.GrowthPercentileHeights, weight: tables.GrowthPercentileWeights };

export function getGrowthTableSex(gender?: string | number) {
  if (String(gender) === '1') return 'girls';
  return String(gender) === '0' ? 'boys' : undefined;
}

/** Returns the standard heights and weights by month of age. If the sex is unknown, each row contains only the age. */
export function getStandardDatasets(gender?: string | number) {
  const sex = getGrowthTableSex(gender);
  return {
    heights: createRows(sex && standardTables.height[sex]),
    weights: createRows(sex && standardTables.weight[sex]),
  };
}

/** Converts the monthly values of each chart line to one row for each month of age. */
const createRows = (valuesByLine: Record<string, number[]> = {}): ReferenceRow[] =>
  Array.from({ length: lastMonthInGrowthStandards + 1 }, (_, months) => {
    const rowEntries = Object.entries(valuesByLine).map(([lineName, values]) => [lineName, values[months]]);
    return { months, ...Object.fromEntries(rowEntries) };
  });

/** With this exponent, `interpolate` differs from the WHO's daily weights of newborns by at most 50 g. */
const newbornWeightExponent = 1.35;

/** Estimates the value for an age such as 2.5 months from the values for 2 and 3 months. */
function interpolate(chartType: ChartType, ageInMonths: number, monthlyValues: number[]): number {
  const previousValue = monthlyValues[Math.floor(ageInMonths)] ?? Number.NaN;
  const nextValue = monthlyValues[Math.ceil(ageInMonths)] ?? previousValue;
  const elapsedPartOfMonth = ageInMonths % 1;
  // In the first month, babies gain most of the weight towards the end, because they lose weight after birth.
  const isNewbornWeight = chartType === 'weight' && ageInMonths < 1;
  const partOfIncrease = isNewbornWeight ? elapsedPartOfMonth ** newbornWeightExponent : elapsedPartOfMonth;
  return previousValue + (nextValue - previousValue) * partOfIncrease;
}

/** Returns the range within two standard deviations of the median. */
export function getExpectedRange(chartType: ChartType, gender: string | number | undefined, ageInMonths: number) {
  const sex = getGrowthTableSex(gender);
  if (!sex) return undefined;
  const { SD2neg, SD2 } = standardTables[chartType][sex];
  return { min: interpolate(chartType, ageInMonths, SD2neg), max: interpolate(chartType, ageInMonths, SD2) };
}

const percentilesHighestFirst = [
  { key: 'P999', label: '99.9th' },
  { key: 'P99', label: '99th' },
  { key: 'P97', label: '97th' },
  { key: 'P95', label: '95th' },
  { key: 'P90', label: '90th' },
  { key: 'P85', label: '85th' },
  { key: 'P75', label: '75th' },
  { key: 'P50', label: '50th' },
  { key: 'P25', label: '25th' },
  { key: 'P15', label: '15th' },
  { key: 'P10', label: '10th' },
  { key: 'P5', label: '5th' },
  { key: 'P3', label: '3rd' },
  { key: 'P1', label: '1st' },
] as const;

/** Returns a text such as "25th percentile" for a value in centimeters or kilograms. */
export function getPercentileLabel(
  chartType: ChartType,
  gender: string | number | undefined,
  months: number,
  value: number,
) {
  const sex = getGrowthTableSex(gender);
  const valuesByPercentile = sex && percentileTables[chartType][sex];
  if (!valuesByPercentile) return '';
  const isAgeInTable = !Number.isNaN(interpolate(chartType, months, valuesByPercentile.P50));
  if (!isAgeInTable || Number.isNaN(value)) return '';
  const highestReachedPercentile = percentilesHighestFirst.find(
    ({ key }) => value >= interpolate(chartType, months, valuesByPercentile[key]),
  );
  const label = highestReachedPercentile?.label ?? '0.01th';
  return `${label} percentile`;
}
