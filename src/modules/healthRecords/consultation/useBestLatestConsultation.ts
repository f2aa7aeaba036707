import { useMemo, useState } from 'react';

import { getCurrentTime } from '@/core/clock';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { keepRecentlyDeclined } from '@/modules/appointments/groups/sorting';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';

type Category = (typeof ConsultationCategoriesOrder)[number];

export function useConsultationsListByToken(token: string) {
  const allAppointments = AppointmentData.useValue(({ data }) => data);
  // Keep this time, because with a new time in each render, `useMemo` would always create new lists.
  const [firstRenderTime] = useState(getCurrentTime);

  return useMemo(() => {
    const appointmentsByCategory: Partial<Record<Category, AppointmentRecord[]>> = {};
    for (const category of ConsultationCategoriesOrder) {
      appointmentsByCategory[category] = allAppointments[category].filter((appointment) => appointment.token === token);
    }
    const recentlyDeclined = keepRecentlyDeclined(appointmentsByCategory.declined ?? [], firstRenderTime);
    appointmentsByCategory.declined = recentlyDeclined;
    return appointmentsByCategory;
  }, [allAppointments, token, firstRenderTime]);
}

/** Returns the baby's most important appointment: the first one in the order of `ConsultationCategoriesOrder`. */
export function useBestLatestConsultation(token: string) {
  const appointmentsByCategory = useConsultationsListByToken(token);
  const [firstAppointment = null] = Object.values(appointmentsByCategory).flat();
  return { consultation: firstAppointment };
}
