import { Dates } from '@/components/inputs/calendarNames';

/** Three or more consecutive weekdays are formatted as a range, such as "Monday to Wednesday". */
const minRangeLength = 3;

/**
 * Formats weekdays as a text such as "Monday to Wednesday, and Friday", or "Mondays to Wednesdays, and Fridays" if
 * `isPlural` is true. The weekdays are numbers from 0 for Monday.
 */
export function formatAggregatedDays(weekdays: (number | string)[] = [], isPlural = false): string {
  const sortedWeekdays = weekdays.map(Number).sort((a, b) => a - b);
  const groups = groupConsecutiveWeekdays(sortedWeekdays);

  const getDayName = (weekday: number) => `${Dates.long.day[weekday]}${isPlural ? 's' : ''}`;
  const groupTexts = groups.flatMap((group) => {
    const dayNames = group.map(getDayName);
    return dayNames.length >= minRangeLength ? `${dayNames[0]} to ${dayNames.at(-1)}` : dayNames;
  });

  // A range at the end has no "and" before it: "Monday, Wednesday to Friday".
  const lastGroup = groups.at(-1) ?? [];
  const endsWithRange = lastGroup.length >= minRangeLength;
  if (groupTexts.length < 2 || endsWithRange) return groupTexts.join(', ');
  // "Monday and Tuesday" has no comma, but "Monday, Tuesday, and Thursday" has one before "and".
  const comma = sortedWeekdays.length > 2 ? ',' : '';
  const firstTexts = groupTexts.slice(0, -1).join(', ');
  return `${firstTexts}${comma} and ${groupTexts.at(-1)}`;
}

/** Groups 0, 1, 2 and 4 as [[0, 1, 2], [4]]. */
function groupConsecutiveWeekdays(sortedWeekdays: number[]): number[][] {
  const groups: number[][] = [];
  for (const weekday of sortedWeekdays) {
    const lastGroup = groups.at(-1);
    const isConsecutive = lastGroup?.at(-1) === weekday - 1;
    if (lastGroup && isConsecutive) lastGroup.push(weekday);
    else groups.push([weekday]);
  }
  return groups;
}
