import type { Dayjs } from 'dayjs';
import { useMemo, useState } from 'react';

import { getPhilippineTime } from '@/core/clock';
import { useInterval } from '@/core/hooks/timers';

/** Public holidays with a fixed date, as "MM-DD". */
const holidays = ['01-01', '04-09', '05-01', '06-12', '11-30', '12-25', '12-30'];

const hasWeekendHours = (time: Dayjs) =>
  time.day() === 0 || time.day() === 6 || holidays.includes(time.format('MM-DD'));

const isOpenAt = (time: Dayjs) => !hasWeekendHours(time) || (time.hour() >= 8 && time.hour() < 17);

/** For example, `{ hour: -1, minute: 0 }` lets the operating hours end one hour earlier. */
type Options = { beforeEndOffset?: { hour: number; minute: number } };

/** `now` must be in Philippine time. */
export const getOperatingHours = (now: Dayjs) => ({
  /** Also true on holidays. */
  isWeekend: hasWeekendHours(now),
  isBetweenOperatingHours: ({ beforeEndOffset = { hour: 0, minute: 0 } }: Options = {}) => {
    const { hour, minute } = beforeEndOffset;
    const shiftedNow = now.subtract(hour * 60 + minute, 'minute');
    return isOpenAt(now) && isOpenAt(shiftedNow);
  },
});

/** The pharmacists' operating hours, updated every minute. */
export function useOperatingHours() {
  const [now, setNow] = useState(getPhilippineTime);
  useInterval(60_000, () => setNow(getPhilippineTime()));
  return useMemo(() => getOperatingHours(now), [now]);
}
