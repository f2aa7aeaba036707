import type { Dayjs } from 'dayjs';
import { useEffect } from 'react';

import { serverNow } from '@/core/dates/instants';
import { getServerTime } from '@/core/serverTime';
import { useAppSelector } from '@/core/store/useAppSelector';

/** Now by the server's clock, which is asked once more when the screen opens. */
export function useServerTimeMoment(): Dayjs {
  useEffect(() => {
    getServerTime().catch(() => {});
  }, []);
  return serverNow(useAppSelector((state) => state.Time.delta));
}
