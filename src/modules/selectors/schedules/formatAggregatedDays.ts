import { Dates } from '@/components/inputs/calendarNames';

/** Weekdays, of which 0 is Monday, in words: "Monday to Wednesday, and Friday". */
export function formatAggregatedDays(weekdays: (number | string)[] = [], plural = false): string {
  const days = weekdays.map(Number).sort((a, b) => a - b);
  const nameOf = (day = 0) => `${Dates.long.day[day]}${plural ? 's' : ''}`;

  const runs: number[][] = [];
  for (const day of days) {
    if (runs.at(-1)?.at(-1) === day - 1) runs.at(-1)?.push(day);
    else runs.push([day]);
  }
  const items = runs.flatMap((run) =>
    run.length > 2 ? `${nameOf(run[0])} to ${nameOf(run.at(-1))}` : run.map((day) => nameOf(day)),
  );
  const endsInRun = (runs.at(-1)?.length ?? 0) > 2;
  if (items.length < 2 || endsInRun) return items.join(', ');
  return `${items.slice(0, -1).join(', ')}${days.length > 2 ? ',' : ''} and ${items.at(-1)}`;
}
