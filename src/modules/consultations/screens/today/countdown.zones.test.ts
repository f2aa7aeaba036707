/*
 * Checks that the countdown follows the Philippine day when the start is given in UTC: 08:00Z is
 * 16:00 at +08:00.
 */
import { getCountdown } from './countdown';

// Noon is 12 of the 16 hours, so 75 percent.
it.each([
  ['2030-01-09T12:00:00+08:00', { remaining: '04:00:00', elapsedPercent: 75 }],
  ['2030-01-09T00:00:01+08:00', { remaining: '15:59:59', elapsedPercent: 0 }],
  ['2030-01-09T16:00:01+08:00', undefined],
  ['2030-01-08T23:59:00+08:00', undefined],
])('returns the countdown to an appointment at 4 pm on January 9, at %s', (now, expectedCountdown) => {
  expect(getCountdown('2030-01-09T08:00:00.000Z', Date.parse(now))).toEqual(expectedCountdown);
});
