import { toPhilMoment } from '@/core/dates/philippineTime';

import { getOperatingStatus } from './useOperatingHours';

it.each([
  ['a Tuesday night', '2030-01-08T23:30', true, true],
  ['the last hour of a Friday', '2030-01-11T23:00', true, false],
  ['a Saturday before eight', '2030-01-12T07:30', false, false],
  ['a Saturday at eight', '2030-01-12T08:00', true, true],
  ['the last hour of a Sunday', '2030-01-13T16:30', true, false],
  ['the evening of a holiday', '2030-06-12T17:00', false, false],
])('checks the operating hours on %s', (_, time, isOpen, isOpenInOneHour) => {
  const { isBetweenOperatingHours, isWeekend } = getOperatingStatus(toPhilMoment(`${time}:00+08:00`));
  expect(isBetweenOperatingHours()).toBe(isOpen);
  // Outside the operating hours, `isWeekend` must be set: otherwise the app promises a pharmacist within the hour.
  expect(isBetweenOperatingHours() || isWeekend).toBe(true);
  expect(isBetweenOperatingHours({ beforeEndOffset: { hour: -1, minute: 0 } })).toBe(isOpenInOneHour);
});
