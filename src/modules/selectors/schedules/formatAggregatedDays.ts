import { Dates } from '@/components/inputs/calendarNames';

/** A range such as "Monday to Wednesday" replaces at least this number of weekdays. */
const minRangeLength = 3;

/** Formats weekdays as a text such as "Monday to Wednesday, and Friday". The weekdays are numbers from 0 for Monday. */
export function formatAggregatedDays(weekdays: (number | string)[] = [], isPlural = false): string {
  const sortedWeekdays = weekdays.map(Number).sort((a, b) => a - b);
  const getName = (weekday = 0) => `${Dates.long.day[weekday]}${isPlural ? 's' : ''}`;

  const consecutiveWeekdays: number[][] = [];
  for (const weekday of sortedWeekdays) {
    const previousGroup = consecutiveWeekdays.at(-1);
    if (previousGroup?.at(-1) === weekday - 1) previousGroup.push(weekday);
    else consecutiveWeekdays.push([weekday]);
  }

  const isRange = (group: number[] = []) => group.length >= minRangeLength;
  const names = consecutiveWeekdays.flatMap((group) =>
    isRange(group) ? `${getName(group[0])} to ${getName(group.at(-1))}` : group.map((weekday) => getName(weekday)),
  );

  const endsWithRange = isRange(consecutiveWeekdays.at(-1));
  if (names.length < 2 || endsWithRange) return names.join(', ');
  const firstNames = names.slice(0, -1).join(', ');
  const comma = sortedWeekdays.length > 2 ? ',' : '';
  return `${firstNames}${comma} and ${names.at(-1)}`;
}
