import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';

const minutesPerOption = 30;

/** Returns the time of an option in `PreferredTimeOptions`. Only the time of day matters, not the date. */
const getTimeOfOption = (index: number) => toInstant(index * minutesPerOption * 60_000);

/** All times of a day in steps of 30 minutes, from midnight. */
export const PreferredTimeOptions = Array.from({ length: 48 }, (_, index) => getTimeOfOption(index).format(timeFormat));

/** Returns the index of the option for a time of day. Rounds down to the previous option. */
export function getOptionIndex(time: Dayjs): number {
  const minutesSinceMidnight = time.hour() * 60 + time.minute();
  return Math.floor(minutesSinceMidnight / minutesPerOption);
}

/** Converts an index of `PreferredTimeOptions` to the time format of the back end, such as "19:30". */
export const formatOptionForRequest = (optionIndex: number) => getTimeOfOption(optionIndex).format('HH:mm');
