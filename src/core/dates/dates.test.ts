import { calculateAge } from './age';
import { BitDayCheck, bitDayIsAvailable, dateEnumerator, decimalToDayBitString, getNearestDate, shifter } from './days';
import { millisToDHMS, time24to12, timeTextSeparated } from './durations';
import { parseDate, toISOString } from './instants';
import { calendarDateFormat, dateFormat, dateFormatShortMonth } from './patterns';
import { daysFromToday, fromPhilMoment, philToday, toPhil, toPhilMoment } from './philippineTime';
import { isAllowedByTime, utc_isOverXHours } from './staleness';

// Half past seven on Tuesday morning in the Philippines, still Monday in UTC and further west.
const morning = '2024-03-04T23:30:00.000Z';
const minute = 60_000;

beforeEach(() => void jest.useFakeTimers({ now: Date.parse(morning) }));
afterEach(() => void jest.useRealTimers());

describe('Philippine time', () => {
  it.each([
    ['an instant', morning, 'Tue 2024-03-05 07:30'],
    ['an instant with an offset', '2024-03-05T07:30:00+08:00', 'Tue 2024-03-05 07:30'],
    ['a text without a zone', '2024-03-04T23:30:00', 'Tue 2024-03-05 07:30'],
    ['a day', '2024-03-05', 'Tue 2024-03-05 08:00'],
    ['a day with the month in front', '03-05-2024', 'Tue 2024-03-05 08:00'],
    ['the same with slashes', '03/05/2024', 'Tue 2024-03-05 08:00'],
    ['a time after a blank, with a short offset', '2024-03-05 07:30:00+0800', 'Tue 2024-03-05 07:30'],
    ['words that only a browser reads', 'March 5, 2024', ''],
    ['a day of zeros', '0000-00-00', ''],
    ['nothing', null, ''],
    ['an empty text', '', ''],
    ['an unreadable text', 'soon', ''],
  ])('shows %s', (_, time, shown) => {
    expect(toPhil(time, 'ddd YYYY-MM-DD HH:mm')).toBe(shown);
  });

  it('is a wall clock, from which the true instant comes back', () => {
    const philippine = toPhilMoment(morning);
    expect(philippine.toISOString()).toBe('2024-03-05T07:30:00.000Z');
    expect(toISOString(fromPhilMoment(philippine))).toBe(morning);
    expect(toISOString(fromPhilMoment(philippine.startOf('day')))).toBe('2024-03-04T16:00:00.000Z');
  });

  it('takes today from the server', () => {
    expect(philToday(0).format(dateFormat)).toBe('March 5, 2024');
    expect(philToday(-8 * 60 * minute).format(dateFormat)).toBe('March 4, 2024');
    expect(daysFromToday(toPhilMoment('2024-03-04T15:59:00Z'), 0)).toBe(-1);
    expect(daysFromToday(toPhilMoment('2024-03-05T15:59:00Z'), 0)).toBe(0);
    expect(daysFromToday(toPhilMoment('2024-03-05T16:00:00Z'), 0)).toBe(1);
  });

  it('makes somebody a year older at midnight', () => {
    expect(['2018-03-05', '2018-03-06'].map((birthdate) => calculateAge(birthdate))).toEqual([6, 5]);
  });

  it('reads back what it wrote', () => {
    const written = toPhil('2024-03-05', dateFormatShortMonth);
    expect(parseDate(written, dateFormatShortMonth).format(calendarDateFormat)).toBe('2024-03-05');
    expect(parseDate('2024-02-30', calendarDateFormat).isValid()).toBe(false);
  });
});

describe('what is old', () => {
  it.each([
    ['no mark', null, true],
    ['an unreadable mark', 'soon', true],
    ['59 minutes', '2024-03-04T22:31:00Z', false],
    ['60 minutes, without a zone', '2024-03-04T22:30:00', true],
    ['59 minutes, with an offset', '2024-03-05T06:31:00+08:00', false],
    ['60 minutes in seconds', Date.parse(morning) / 1000 - 3600, true],
    ['59 minutes in milliseconds', Date.parse(morning) - 59 * minute, false],
    ['a clock that was corrected by seconds since', '2024-03-04T23:30:03Z', false],
    ['a clock that was set back by a minute since', '2024-03-04T23:31:00Z', true],
  ])('over one hour: %s', (_, mark, old) => {
    expect(utc_isOverXHours(mark, 1)).toBe(old);
  });

  it('asks two marks for their own minutes', () => {
    const now = Date.now();
    const allowed = isAllowedByTime(1, 5);
    expect(allowed(now - 30_000, now)).toBe(false);
    expect(allowed(now - 61_000, now)).toBe(true);
    expect(allowed(now, now - 5 * minute)).toBe(true);
    expect(allowed(undefined, now)).toBe(true);
  });
});

describe('days', () => {
  // Tuesday here; the back end's weekdays count from Monday.
  it.each([
    ['today', [1, 3], 0],
    ['the next one', [4, 2], 1],
    ['one of next week', [0], 6],
  ])('finds the nearest allowed day: %s', (_, weekdays, away) => {
    const nearest = getNearestDate(toPhilMoment(Date.now()), 1, Object.freeze(weekdays) as number[]);
    expect(nearest.toISOString()).toBe(toPhilMoment(Date.now()).add(away, 'day').toISOString());
  });

  it('keeps a later date that is allowed', () => {
    const thursday = toPhilMoment('2024-03-14T01:00:00Z');
    expect(getNearestDate(thursday, 1, [0, 3])).toBe(thursday);
    expect(getNearestDate(thursday, 1, []).isValid()).toBe(false);
  });

  it('turns weekdays both ways and reads availability from Monday on', () => {
    expect([0, 1, 6].map((day) => shifter(day, 1))).toEqual([6, 0, 5]);
    expect([6, 0, 5].map((day) => shifter(day, 6))).toEqual([0, 1, 6]);
    const mondayAndSunday = decimalToDayBitString(0b1000001);
    expect([0, 1, 6].map((day) => bitDayIsAvailable(mondayAndSunday, day))).toEqual([true, false, true]);
    expect([1, 2, 7].map((day) => BitDayCheck(0b1000001, day))).toEqual([true, false, true]);
  });

  it.each([
    ['2024-02-27', '2024-03-01', ['27', '28', '29', '01']],
    ['2024-02-27', undefined, ['27']],
    ['2024-03-01', '2024-02-27', []],
    ['soon', '2024-02-27', []],
  ])('lists the days from %s to %s', (start, end, days) => {
    expect(dateEnumerator(start, end, 'DD')).toEqual(days);
  });
});

it('writes durations and hours', () => {
  const length = ((26 * 60 + 30) * 60 + 5) * 1000 + 999;
  expect(millisToDHMS(length)).toEqual({ days: 1, hours: 2, minutes: 30, seconds: 5 });
  expect(millisToDHMS(-1)).toEqual({ days: 0, hours: 0, minutes: 0, seconds: 0 });
  expect(timeTextSeparated({ hours: 1, minutes: 0, seconds: 5 })).toEqual(['1 hour', '5 second/s']);
  expect(['00:05', '09:00', '12:30', '23:59'].map(time24to12)).toEqual(['12:05 AM', '9:00 AM', '12:30 PM', '11:59 PM']);
});
