import { calculateAge } from './age';
import { BitDayCheck, bitDayIsAvailable, dateEnumerator, decimalToDayBitString, getNearestDate, shifter } from './days';
import { millisToDHMS, time24to12, timeTextSeparated } from './durations';
import { parseDate, toISOString } from './instants';
import { calendarDateFormat, dateFormat, dateFormatShortMonth } from './patterns';
import {
  convertPhilippineTimeToUTC,
  daysFromToday,
  getStartOfPhilippineDay,
  toPhil,
  toPhilMoment,
} from './philippineTime';
import { isAllowedByTime, utc_isOverXHours } from './staleness';

// In the Philippines, this is Tuesday at 7:30 in the morning. In UTC, it is still Monday.
const currentTime = '2024-03-04T23:30:00.000Z';
const minuteMs = 60_000;

beforeEach(() => void jest.useFakeTimers({ now: Date.parse(currentTime) }));
afterEach(() => void jest.useRealTimers());

describe('Philippine time', () => {
  it.each([
    ['a time in UTC', currentTime, 'Tue 2024-03-05 07:30'],
    ['a time with an offset', '2024-03-05T07:30:00+08:00', 'Tue 2024-03-05 07:30'],
    ['a time without a zone', '2024-03-04T23:30:00', 'Tue 2024-03-05 07:30'],
    ['a time after a space, with a short offset', '2024-03-05 07:30:00+0800', 'Tue 2024-03-05 07:30'],
    ['a day', '2024-03-05', 'Tue 2024-03-05 08:00'],
    ['an American date', '03-05-2024', 'Tue 2024-03-05 08:00'],
    ['an American date with slashes', '03/05/2024', 'Tue 2024-03-05 08:00'],
    ['a date in words, as invalid', 'March 5, 2024', ''],
    ['a day of zeros, as invalid', '0000-00-00', ''],
    ['another text, as invalid', 'soon', ''],
    ['null', null, ''],
    ['an empty string', '', ''],
  ])('formats %s', (_, time, expectedText) => {
    expect(toPhil(time, 'ddd YYYY-MM-DD HH:mm')).toBe(expectedText);
  });

  it('can be converted back to UTC', () => {
    const philippineTime = toPhilMoment(currentTime);
    expect(philippineTime.toISOString()).toBe('2024-03-05T07:30:00.000Z');
    expect(toISOString(convertPhilippineTimeToUTC(philippineTime))).toBe(currentTime);
    expect(toISOString(convertPhilippineTimeToUTC(philippineTime.startOf('day')))).toBe('2024-03-04T16:00:00.000Z');
  });

  it('determines the current day by the server’s clock', () => {
    expect(getStartOfPhilippineDay(0).format(dateFormat)).toBe('March 5, 2024');
    expect(getStartOfPhilippineDay(-8 * 60 * minuteMs).format(dateFormat)).toBe('March 4, 2024');
    expect(daysFromToday(toPhilMoment('2024-03-04T15:59:00Z'), 0)).toBe(-1);
    expect(daysFromToday(toPhilMoment('2024-03-05T15:59:00Z'), 0)).toBe(0);
    expect(daysFromToday(toPhilMoment('2024-03-05T16:00:00Z'), 0)).toBe(1);
  });

  it('determines on which day a patient gets a year older', () => {
    expect(['2018-03-05', '2018-03-06'].map((birthdate) => calculateAge(birthdate))).toEqual([6, 5]);
  });

  it('can be parsed from a formatted date', () => {
    const formattedDate = toPhil('2024-03-05', dateFormatShortMonth);
    expect(parseDate(formattedDate, dateFormatShortMonth).format(calendarDateFormat)).toBe('2024-03-05');
    expect(parseDate('2024-02-30', calendarDateFormat).isValid()).toBe(false);
  });
});

describe('staleness', () => {
  it.each([
    ['no time', null, true],
    ['an invalid time', 'soon', true],
    ['59 minutes ago', '2024-03-04T22:31:00Z', false],
    ['60 minutes ago, without a zone', '2024-03-04T22:30:00', true],
    ['59 minutes ago, with an offset', '2024-03-05T06:31:00+08:00', false],
    ['60 minutes ago, in seconds', Date.parse(currentTime) / 1000 - 3600, true],
    ['59 minutes ago, in milliseconds', Date.parse(currentTime) - 59 * minuteMs, false],
    ['3 seconds in the future, because the clock was corrected', '2024-03-04T23:30:03Z', false],
    ['a minute in the future, because the clock was set back', '2024-03-04T23:31:00Z', true],
  ])('checks whether a time is over an hour ago: %s', (_, time, isOld) => {
    expect(utc_isOverXHours(time, 1)).toBe(isOld);
  });

  it('checks whether one of two times is older than its limit', () => {
    const now = Date.now();
    const isOneOld = isAllowedByTime(1, 5);
    expect(isOneOld(now - 30_000, now)).toBe(false);
    expect(isOneOld(now - 61_000, now)).toBe(true);
    expect(isOneOld(now, now - 5 * minuteMs)).toBe(true);
    expect(isOneOld(undefined, now)).toBe(true);
  });
});

describe('days', () => {
  // Today is Tuesday, which is 1 in the numbering of the back end.
  it.each([
    ['today', [1, 3], 0],
    ['tomorrow', [4, 2], 1],
    ['Monday of next week', [0], 6],
  ])('finds the nearest allowed day: %s', (_, allowedWeekdays, expectedDistance) => {
    const now = toPhilMoment(Date.now());
    const nearestDate = getNearestDate(now, 1, Object.freeze(allowedWeekdays) as number[]);
    expect(nearestDate.toISOString()).toBe(now.add(expectedDistance, 'day').toISOString());
  });

  it('keeps a future date if its weekday is allowed', () => {
    const thursday = toPhilMoment('2024-03-14T01:00:00Z');
    expect(getNearestDate(thursday, 1, [0, 3])).toBe(thursday);
    expect(getNearestDate(thursday, 1, []).isValid()).toBe(false);
  });

  it('converts weekdays and availability between the numberings', () => {
    expect([0, 1, 6].map((weekday) => shifter(weekday, 1))).toEqual([6, 0, 5]);
    expect([6, 0, 5].map((weekday) => shifter(weekday, 6))).toEqual([0, 1, 6]);
    const mondayAndSunday = 0b1000001;
    const availabilityString = decimalToDayBitString(mondayAndSunday);
    expect([0, 1, 6].map((weekday) => bitDayIsAvailable(availabilityString, weekday))).toEqual([true, false, true]);
    expect([1, 2, 7].map((weekday) => BitDayCheck(mondayAndSunday, weekday))).toEqual([true, false, true]);
  });

  it.each([
    ['2024-02-27', '2024-03-01', ['27', '28', '29', '01']],
    ['2024-02-27', undefined, ['27']],
    ['2024-03-01', '2024-02-27', []],
    ['soon', '2024-02-27', []],
  ])('lists the days from %s to %s', (start, end, expectedDays) => {
    expect(dateEnumerator(start, end, 'DD')).toEqual(expectedDays);
  });
});

it('formats durations and times of day', () => {
  const durationMs = ((26 * 60 + 30) * 60 + 5) * 1000 + 999;
  expect(millisToDHMS(durationMs)).toEqual({ days: 1, hours: 2, minutes: 30, seconds: 5 });
  expect(millisToDHMS(-1)).toEqual({ days: 0, hours: 0, minutes: 0, seconds: 0 });
  expect(timeTextSeparated({ hours: 1, minutes: 0, seconds: 5 })).toEqual(['1 hour', '5 second/s']);
  expect(['00:05', '09:00', '12:30', '23:59'].map(time24to12)).toEqual(['12:05 AM', '9:00 AM', '12:30 PM', '11:59 PM']);
});
