import type { Dayjs } from 'dayjs';
import { useMemo, useState } from 'react';

import { getPhilippineTime } from '@/core/clock';
import { useInterval } from '@/core/hooks/timers';

/** Public holidays with a fixed date, as "MM-DD". */
const holidays = ['01-01', '04-09', '05-01', '06-12', '11-30', '12-25', '12-30'];

const hasWeekendHours = (time: Dayjs) =>
  time.day() === 0 || time.day() === 6 || holidays.includes(time.format('MM-DD'));

/** On weekends and holidays, the pharmacists work from 8 AM to 5 PM. On all other days, they work around the clock. */
const isOpenAt = (time: Dayjs) => !hasWeekendHours(time) || (time.hour() >= 8 && time.hour() < 17);

type Options = {
  /** Ends the operating hours earlier. The numbers are negative: `{ hour: -1, minute: 0 }` is one hour earlier. */
  beforeEndOffset?: { hour: number; minute: number };
};

/** `philippineTime` must be a result of `toPhilMoment`. */
export const getOperatingStatus = (philippineTime: Dayjs) => ({
  /** Whether today is a weekend day or a holiday. Both have shorter operating hours. */
  isWeekend: hasWeekendHours(philippineTime),
  isBetweenOperatingHours: ({ beforeEndOffset = { hour: 0, minute: 0 } }: Options = {}) => {
    // The offset is negative: `{ hour: -1, minute: 0 }` becomes 60 minutes.
    const minMinutesUntilClosing = -(beforeEndOffset.hour * 60 + beforeEndOffset.minute);
    const isOpenLongEnough = isOpenAt(philippineTime.add(minMinutesUntilClosing, 'minute'));
    return isOpenAt(philippineTime) && isOpenLongEnough;
  },
});

export function useOperatingHours() {
  const [philippineTime, setPhilippineTime] = useState(getPhilippineTime);
  useInterval(60_000, () => setPhilippineTime(getPhilippineTime()));
  return useMemo(() => getOperatingStatus(philippineTime), [philippineTime]);
}
