type HMS = { hours: number; minutes: number; seconds: number };

/** Countdowns stop at zero. */
const wholeSeconds = (milliseconds: number) => Math.max(0, Math.floor(milliseconds / 1000));

export function millisToMS(milliseconds: number): { minutes: number; seconds: number } {
  const seconds = wholeSeconds(milliseconds);
  return { minutes: Math.floor(seconds / 60), seconds: seconds % 60 };
}

export function millisToHMS(milliseconds: number): HMS {
  const { minutes, seconds } = millisToMS(milliseconds);
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60, seconds };
}

export function millisToDHMS(milliseconds: number): HMS & { days: number } {
  const { hours, ...rest } = millisToHMS(milliseconds);
  return { days: Math.floor(hours / 24), hours: hours % 24, ...rest };
}

/** A duration in words, one text for each part that isn't zero. @unused */
export const timeTextSeparated = ({ hours, minutes, seconds }: HMS): string[] =>
  [countOf(hours, 'hour'), countOf(minutes, 'minute'), countOf(seconds, 'second')].filter((text) => text !== '');

const countOf = (count: number, unit: string) => (count > 0 ? `${count} ${unit}${count === 1 ? '' : '/s'}` : '');

/** "13:05" as "1:05 PM". */
export function time24to12(time: string): string {
  const [, hours, minutes] = /^(\d{1,2}):(\d{2})/.exec(time) ?? [];
  if (!hours) return time;
  return `${Number(hours) % 12 || 12}:${minutes} ${Number(hours) % 24 < 12 ? 'AM' : 'PM'}`;
}
