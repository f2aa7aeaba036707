import { getStandardDatasets } from '@/modules/healthRecords/growth/standards';

import { generateGrowthMeasurementDisplayData } from '../components/vitalDisplayData';
import { createChartLayout } from '../screens/growthCharts/createChartLayout';
import { createFormValues, createRequestBody, validateHeightWeight } from '../screens/measurement/formValues';

/** Midnight of March 1 in the Philippines. */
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
])('checks whether the height "%s" and the weight "%s" can be saved: %s', (height, weight, isValid) => {
  expect(validateHeightWeight(height, weight)).toBe(isValid);
});

it('creates a request with the old and the new day, with the height in metres, and without a missing weight', () => {
  const originalValues = createFormValues('height', { dateISO: midnight, value: 89.1, otherValue: Number.NaN });
  expect(createRequestBody({ ...originalValues, day: '2026-02-28' }, originalValues)).toEqual({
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
])('formats the weights %j for an appointment at %s', (values, appointmentDate, expectedDisplay) => {
  const weights = values.map((value) => ({ value, date: midnight }));
  expect(generateGrowthMeasurementDisplayData({ weights }, appointmentDate).weight).toEqual(expectedDisplay);
});

it('places a measurement at its exact age, and extends the axis for a value above the reference lines', () => {
  const referencePoints = getStandardDatasets('0').weights.slice(0, 13);
  const measurement = { months: 3.5, value: 17 };
  const points = [...referencePoints.slice(0, 4), measurement, ...referencePoints.slice(4)];
  const { dots, lines, xTicks, yTicks } = createChartLayout(points, { left: 0, right: 120, top: 0, bottom: 160 });
  expect([yTicks[0]?.label, yTicks.at(-1)?.label, xTicks.length]).toEqual([2, 18, 13]);
  expect(dots).toEqual([[35, 10]]);
  expect(lines[0]?.path?.match(/[MC]/g)).toEqual(['M', ...Array(12).fill('C')]);
});
