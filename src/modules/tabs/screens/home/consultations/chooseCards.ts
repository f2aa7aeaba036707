import type { Dayjs } from 'dayjs';

import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import type { AppointmentRecord, GroupedAppointments } from '@/modules/appointments/types';

/** Of the two most pressing kinds of consultations: all of today's, the first of any other, and a refusal only while it is new. */
export function chooseCards(groups: GroupedAppointments, now: Dayjs): AppointmentRecord[] {
  const cardsOf = (category: keyof GroupedAppointments) => {
    if (category === 'declined') return newRefusal(groups.declined, now);
    return category === 'now' ? groups.now : groups[category].slice(0, 1);
  };
  return ConsultationCategoriesOrder.map(cardsOf)
    .filter((cards) => cards.length)
    .slice(0, 2)
    .flat();
}

const refusedAt = ({ responsedate, date }: AppointmentRecord) => responsedate || date || '';

function newRefusal(declined: AppointmentRecord[], now: Dayjs): AppointmentRecord[] {
  const yesterday = now.subtract(1, 'day').startOf('day').toISOString();
  return declined
    .filter((record) => refusedAt(record) > yesterday)
    .sort((a, b) => Number(refusedAt(a) < refusedAt(b)) - Number(refusedAt(a) > refusedAt(b)))
    .slice(0, 1);
}
