import dayjs, { type Dayjs } from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import utcMode from 'dayjs/plugin/utc';

dayjs.extend(utcMode);
dayjs.extend(customParseFormat);

/** An ISO string as the back end sends it, milliseconds, or a date object. */
export type Time = string | number | Date | Dayjs;

/** Matches "03-05-2024" and "03/05/2024". */
const americanDatePattern = /^\d{2}([-/])\d{2}\1\d{4}$/;
/** Matches an ISO date. The groups are the day, the time of day, and the offset from UTC. */
const isoDatePattern =
  /^(\d{4}-(?:0[1-9]|1[0-2])(?:-(?:0[1-9]|[12]\d|3[01]))?)(?:[T ](\d{2}:\d{2}(?::\d{2}(?:\.\d+)?)?)(Z|[+-]\d{2}:?\d{2})?)?$/;

/**
 * Converts a time to a date object in UTC. Use this for times that are sent, saved or compared, and `toPhilMoment` for
 * times that the patient sees.
 *
 * `undefined` becomes the current time on the phone's clock. `null` and invalid times become an invalid date object. A
 * string without a time zone counts as UTC.
 */
export function toInstant(time: Time | null | undefined): Dayjs {
  if (typeof time === 'string') return parseTimeString(time);
  return dayjs.utc(dayjs.isDayjs(time) ? time.valueOf() : time);
}

/** Only accepts ISO dates and American dates, because browsers and phones parse other formats differently. */
function parseTimeString(text: string): Dayjs {
  if (americanDatePattern.test(text)) {
    // `parseDate` only accepts the separators of its pattern.
    const dateWithDashes = text.replaceAll('/', '-');
    return parseDate(dateWithDashes, 'MM-DD-YYYY');
  }
  const [, day, timeOfDay, timeZoneOffset = 'Z'] = isoDatePattern.exec(text) ?? [];
  if (!day) return createInvalidDate();
  if (!timeOfDay) return dayjs.utc(day);
  const timeZoneOffsetWithColon = timeZoneOffset.replace(/(\d\d)(\d\d)/, '$1:$2');
  return dayjs.utc(Date.parse(`${day}T${timeOfDay}${timeZoneOffsetWithColon}`));
}

const createInvalidDate = () => dayjs.utc(Number.NaN);

/** Converts a time to an ISO string for the back end. Throws if the time is invalid. */
export const toISOString = (time?: Time): string => toInstant(time).toISOString();

/**
 * The current time on the server's clock. `delta` is how far the server's clock is ahead of the phone's clock, in
 * milliseconds.
 */
export const serverNow = (delta: number | null | undefined): Dayjs => toInstant(Date.now() + (delta ?? 0));

/** Parses a date that has exactly the format of the pattern. The result is in UTC. */
export function parseDate(text: string, pattern: string): Dayjs {
  const isStrict = true;
  return dayjs.utc(text, pattern, isStrict);
}

/** The current time on the phone's clock, in milliseconds. For times that are only used on this phone. */
export const getTimestamp = (): number => Date.now();
