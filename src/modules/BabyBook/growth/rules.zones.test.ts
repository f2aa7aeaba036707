import { getStandardDatasets } from '@/modules/healthRecords/growth/standards';

import { generateGrowthMeasurementDisplayData } from '../components/vitalDisplayData';
import { plot } from '../screens/growthCharts/plot';
import { bodyOf, entryOf, validateHeightWeight } from '../screens/measurement/entry';

const midnight = '2026-02-28T16:00:00.000Z';

it.each([
  ['50', '', true],
  ['', ' +3.25 ', true],
  ['', '', false],
  ['0', '3', false],
  [' ', '3', false],
  ['-5', '3', false],
  ['50,5', ',5', true],
  ['5,0.5', '', false],
  ['1e2', '', false],
])('a height of "%s" with a weight of "%s" may be saved: %s', (height, weight, isValid) => {
  expect(validateHeightWeight(height, weight)).toBe(isValid);
});

it('sends a moved entry with its stored day, in metres, without the measure that it lacks', () => {
  const stored = entryOf('height', { dateISO: midnight, value: 89.1, otherValue: Number.NaN });
  expect(bodyOf({ ...stored, day: '2026-02-28' }, stored)).toEqual({
    date: '02-28-2026',
    originaldate: '03-01-2026',
    height: 0.891,
  });
});

it.each([
  [[5.2, 5.5], undefined, { value: '5.20 kg', deltaValue: '-0.30 kg', deltaMultiplier: -1 }],
  [[10.235], undefined, { value: '10.24 kg' }],
  [[90.1 / 100, 0.901], undefined, { value: '0.90 kg', deltaValue: '0.00 kg', deltaMultiplier: 0 }],
  [[5.2, 0], '2026-03-01T15:59:00.000Z', { value: '5.20 kg' }],
  [[5.2], '2026-03-01T16:00:00.000Z', {}],
  [[0, 5], undefined, {}],
])('shows the weights %j for a visit at %s', (values, visit, shown) => {
  const weights = values.map((value) => ({ value, date: midnight }));
  expect(generateGrowthMeasurementDisplayData({ weights }, visit).weight).toEqual(shown);
});

it('draws a measurement between its months, and widens the axis for one beyond the standard', () => {
  const rows = getStandardDatasets('0').weights.slice(0, 13);
  const points = [...rows.slice(0, 4), { months: 3.5, value: 17 }, ...rows.slice(4)];
  const { dots, lines, xTicks, yTicks } = plot(points, { left: 0, right: 120, top: 0, bottom: 160 });
  expect([yTicks[0]?.label, yTicks.at(-1)?.label, xTicks.length]).toEqual([2, 18, 13]);
  expect(dots).toEqual([[35, 10]]);
  expect(lines[0]?.path?.match(/[MC]/g)).toEqual(['M', ...Array(12).fill('C')]);
});
