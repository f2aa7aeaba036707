type HoursMinutesSeconds = { hours: number; minutes: number; seconds: number };

/** Returns 0 for a negative duration, so that countdowns stop at zero. */
const toWholeSeconds = (milliseconds: number) => Math.max(0, Math.floor(milliseconds / 1000));

export function millisToMS(milliseconds: number): { minutes: number; seconds: number } {
  const seconds = toWholeSeconds(milliseconds);
  return { minutes: Math.floor(seconds / 60), seconds: seconds % 60 };
}

export function millisToHMS(milliseconds: number): HoursMinutesSeconds {
  const { minutes, seconds } = millisToMS(milliseconds);
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60, seconds };
}

export function millisToDHMS(milliseconds: number): HoursMinutesSeconds & { days: number } {
  const { hours, minutes, seconds } = millisToHMS(milliseconds);
  return { days: Math.floor(hours / 24), hours: hours % 24, minutes, seconds };
}

/** Formats each part of a duration that isn't zero, such as ["1 hour", "5 second/s"]. @unused */
export function timeTextSeparated({ hours, minutes, seconds }: HoursMinutesSeconds): string[] {
  const texts = [formatCount(hours, 'hour'), formatCount(minutes, 'minute'), formatCount(seconds, 'second')];
  return texts.filter((text) => text !== '');
}

function formatCount(count: number, unit: string): string {
  if (count === 1) return `${count} ${unit}`;
  return count > 0 ? `${count} ${unit}/s` : '';
}

/** Converts "13:05" to "1:05 PM". */
export function time24to12(time: string): string {
  const [, hours, minutes] = /^(\d{1,2}):(\d{2})/.exec(time) ?? [];
  if (!hours) return time;
  const hour = Number(hours) % 24;
  // Midnight and noon are 12, not 0.
  return `${hour % 12 || 12}:${minutes} ${hour < 12 ? 'AM' : 'PM'}`;
}
