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
  const isRange = (group: number[]) => group.length >= minRangeLength;
  const texts = groups.flatMap((group) => {
    const dayNames = group.map(getDayName);
    return isRange(group) ? [`${dayNames[0]} to ${dayNames.at(-1)}`] : dayNames;
  });

  if (texts.length < 2) return texts[0] ?? '';

  const hasTwoWeekdays = sortedWeekdays.length === 2;
  const endsWithRange = isRange(groups.at(-1) ?? []);
  // "Monday and Tuesday"
  if (hasTwoWeekdays) return texts.join(' and ');
  // "Monday, Wednesday to Friday"
  if (endsWithRange) return texts.join(', ');
  // "Monday, Wednesday, and Friday"
  return `${texts.slice(0, -1).join(', ')}, and ${texts.at(-1)}`;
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
