import type { Dayjs } from 'dayjs';
import { useEffect } from 'react';

import { serverNow } from '@/core/dates/instants';
import { getServerTime } from '@/core/serverTime';
import { useAppSelector } from '@/core/store/useAppSelector';

/** Returns the current time on the server's clock. Fetches the server's time when the component mounts. */
export function useServerTimeMoment(): Dayjs {
  useEffect(() => {
    getServerTime().catch(() => {});
  }, []);
  return serverNow(useAppSelector((state) => state.Time.delta));
}
