import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { timeFormat } from '@/core/dates/patterns';

const halfHoursOn = (count: number) => toInstant(count * 30 * 60_000);

export const PreferredTimeOptions = Array.from({ length: 48 }, (_, place) => halfHoursOn(place).format(timeFormat));

/** The place of the last option that isn't after this clock time. */
export const placeOfTime = (clock: Dayjs) => Math.floor((clock.hour() * 60 + clock.minute()) / 30);

/** The option at this place, as the back end takes it: "19:30". */
export const preferredTimeAt = (place: number) => halfHoursOn(place).format('HH:mm');
