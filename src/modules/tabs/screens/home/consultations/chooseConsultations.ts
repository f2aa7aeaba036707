import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { ConsultationCategoriesOrder } from '@/modules/appointments/constants';
import { keepRecentlyDeclined } from '@/modules/appointments/groups/sorting';
import type { AppointmentRecord, GroupedAppointments } from '@/modules/appointments/types';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';

const maxCategories = 2;

type Options = {
  appointments: GroupedAppointments;
  /** Accepted appointments that the back end no longer lists. */
  unlistedAppointments?: AppointmentRecord[];
  currentTime: Dayjs;
};

/**
 * Chooses the consultations for Home, from the first two categories that have any:
 *
 * - all appointments of today
 * - only the next appointment of each other category
 * - only the latest declined request. It must be recent, and the doctor must not have accepted a later request since.
 */
export function chooseConsultations({
  appointments,
  unlistedAppointments = [],
  currentTime,
}: Options): AppointmentRecord[] {
  const acceptedAppointments = [...appointments.now, ...appointments.future, ...unlistedAppointments];
  const hasLaterAppointment = (declinedRequest: AppointmentRecord) =>
    acceptedAppointments.some((appointment) => repeatsDeclinedRequest(appointment, declinedRequest));
  const today = toPhil(currentTime, calendarDateFormat);
  const isUpcoming = ({ date }: AppointmentRecord) => !date || toPhil(date, calendarDateFormat) >= today;

  const chooseFromCategory = (category: keyof GroupedAppointments): AppointmentRecord[] => {
    if (category === 'now') return appointments.now;
    if (category === 'declined') {
      const recentlyDeclined = keepRecentlyDeclined(appointments.declined, currentTime);
      return recentlyDeclined.filter((request) => !hasLaterAppointment(request)).slice(0, 1);
    }
    // A booking request without a response stays in its category after its day has passed. Only choose such a past
    // request if the category has no upcoming request.
    const nextAppointment = appointments[category].find(isUpcoming) ?? appointments[category][0];
    return nextAppointment ? [nextAppointment] : [];
  };
  return ConsultationCategoriesOrder.map(chooseFromCategory)
    .filter((consultations) => consultations.length)
    .slice(0, maxCategories)
    .flat();
}

/** Whether the same patient requested `appointment` from the same doctor after `declinedRequest`. */
function repeatsDeclinedRequest(appointment: AppointmentRecord, declinedRequest: AppointmentRecord): boolean {
  const requestTime = toInstant(appointment.requestdate || '');
  const declinedRequestTime = toInstant(declinedRequest.requestdate || '');
  if (!requestTime.isAfter(declinedRequestTime)) return false;

  // The token of a patient record stands for one patient at one doctor.
  if (declinedRequest.token) return appointment.token === declinedRequest.token;
  // The request of a new patient has no token yet.
  const isSameDoctor = appointment.usertag === declinedRequest.usertag;
  return isSameDoctor && isSamePerson(appointment, declinedRequest);
}
