import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';

const titles = {
  now: 'Today',
  action_required: 'Action Required',
  future: 'Upcoming',
  pending: 'Pending',
  declined: 'Declined',
};

export function useAppointmentGroups() {
  const groups = AppointmentData.useValue((value) => value.data);
  return ConsultationCategoriesOrder.map((group) => ({ title: titles[group], data: groups[group] })).filter(
    ({ data }) => data.length,
  );
}
