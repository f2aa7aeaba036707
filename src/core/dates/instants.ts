import dayjs, { type Dayjs } from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import utcMode from 'dayjs/plugin/utc';

dayjs.extend(utcMode);
dayjs.extend(customParseFormat);

/** A moment as the back end sends it (ISO text), in milliseconds, or as a date value. */
export type Time = string | number | Date | Dayjs;

const americanDate = /^\d{2}([-/])\d{2}\1\d{4}$/;
const iso =
  /^(\d{4}-(?:0[1-9]|1[0-2])(?:-(?:0[1-9]|[12]\d|3[01]))?)(?:[T ](\d{2}:\d{2}(?::\d{2}(?:\.\d+)?)?)(Z|[+-]\d{2}:?\d{2})?)?$/;

/**
 * The true instant, in UTC: for everything that is sent, stored or compared. What is shown comes from `toPhilMoment`.
 * An unreadable time gives an invalid value; a missing one is now by the phone's clock. A text without a zone is read as UTC.
 */
export function toInstant(time: Time | null | undefined): Dayjs {
  if (typeof time === 'string') return fromText(time);
  return dayjs.utc(dayjs.isDayjs(time) ? time.valueOf() : time);
}

/** A browser would guess at other texts, and a phone would not. */
function fromText(text: string): Dayjs {
  if (americanDate.test(text)) return dayjs.utc(text.replaceAll('/', '-'), 'MM-DD-YYYY', true);
  const [, day, clock, zone = 'Z'] = iso.exec(text) ?? [];
  if (!day) return dayjs.utc(Number.NaN);
  return dayjs.utc(clock ? Date.parse(`${day}T${clock}${zone.replace(/(\d\d)(\d\d)/, '$1:$2')}`) : day);
}

/** The ISO text of a true instant, as the back end takes it; throws when the time cannot be read. */
export const toISOString = (time?: Time): string => toInstant(time).toISOString();

/** Now by the server's clock; `delta` is how far it is ahead of the phone's, in milliseconds. */
export const serverNow = (delta: number | null | undefined): Dayjs => toInstant(Date.now() + (delta ?? 0));

/** Reads a text that was written with one of the app's patterns, as that day in UTC. */
export const parseDate = (text: string, pattern: string): Dayjs => dayjs.utc(text, pattern, true);

/** By the phone's clock: for a mark that only the phone compares. Added to the address of a file, it makes a fresh one. */
export const getTimestamp = (): number => Date.now();
