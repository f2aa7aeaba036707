import { useMemo, useState } from 'react';

import { getCurrentTime } from '@/core/clock';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { filterRecentlyDeclined } from '@/modules/appointments/groups/sorting';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';

type Category = (typeof ConsultationCategoriesOrder)[number];

/** One patient record's appointments by category, without those that were declined before yesterday. */
export function useConsultationsListByToken(token: string) {
  const data = AppointmentData.useValue((value) => value.data);
  const [now] = useState(getCurrentTime);

  return useMemo(() => {
    const lists: Partial<Record<Category, AppointmentRecord[]>> = {};
    for (const category of ConsultationCategoriesOrder)
      lists[category] = data[category].filter((record) => record.token === token);
    lists.declined = filterRecentlyDeclined(lists.declined ?? [], now);
    return lists;
  }, [data, token, now]);
}

/** The one that matters most: the first of the first category that has any. */
export const useBestLatestConsultation = (token: string) => ({
  consultation: Object.values(useConsultationsListByToken(token)).flat()[0] ?? null,
});
