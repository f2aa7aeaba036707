import type { Dayjs } from 'dayjs';
import { useMemo, useState } from 'react';

import { philippineNow } from '@/core/clock';
import { useEvery } from '@/core/hooks/timers';

/** The regular holidays that fall on the same date every year. */
const holidays = ['01-01', '04-09', '05-01', '06-12', '11-30', '12-25', '12-30'];

const hasWeekendHours = (time: Dayjs) =>
  time.day() === 0 || time.day() === 6 || holidays.includes(time.format('MM-DD'));

const isOpenAt = (time: Dayjs) => !hasWeekendHours(time) || (time.hour() >= 8 && time.hour() < 17);

/** `{ hour: -1, minute: 0 }` ends the hours one hour early. */
type Options = { beforeEndOffset?: { hour: number; minute: number } };

/** For a Philippine wall-clock time. */
export const operatingHoursAt = (now: Dayjs) => ({
  /** Also on a holiday. */
  isWeekend: hasWeekendHours(now),
  isBetweenOperatingHours: ({ beforeEndOffset: { hour, minute } = { hour: 0, minute: 0 } }: Options = {}) =>
    isOpenAt(now) && isOpenAt(now.subtract(hour * 60 + minute, 'minute')),
});

/** Whether the pharmacists are at work, asked anew every minute. */
export function useOperatingHours() {
  const [now, setNow] = useState(philippineNow);
  useEvery(60_000, () => setNow(philippineNow()));
  return useMemo(() => operatingHoursAt(now), [now]);
}
