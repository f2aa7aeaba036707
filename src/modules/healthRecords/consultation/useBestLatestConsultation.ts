import { useMemo, useState } from 'react';

import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';

type Category = (typeof ConsultationCategoriesOrder)[number];

const answeredAt = ({ responsedate, date }: AppointmentRecord) => toInstant(responsedate || date || '').valueOf();

/** One patient record's appointments by category, without those that were declined before yesterday. */
export function useConsultationsListByToken(token: string) {
  const data = AppointmentData.useValue((value) => value.data);
  const [cutOff] = useState(() => instantNow().startOf('day').subtract(1, 'day').valueOf());

  return useMemo(() => {
    const lists: Partial<Record<Category, AppointmentRecord[]>> = {};
    for (const category of ConsultationCategoriesOrder)
      lists[category] = data[category].filter((record) => record.token === token);
    lists.declined = lists.declined
      ?.filter((record) => answeredAt(record) > cutOff)
      .sort((a, b) => answeredAt(b) - answeredAt(a));
    return lists;
  }, [data, token, cutOff]);
}

/** The one that matters most: the first of the first category that has any. */
export const useBestLatestConsultation = (token: string) => ({
  consultation: Object.values(useConsultationsListByToken(token)).flat()[0] ?? null,
});
