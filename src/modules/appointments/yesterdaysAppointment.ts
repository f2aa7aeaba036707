import { getCurrentTime, getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { getRequestId } from './eventsListSlice';
import { selectAppointmentsSince } from './groups/upcomingAppointments';
import { fetchAppointmentById } from './moveRequests';
import type { Appointment } from './types';

const maxHoursSinceRequest = 3;

/**
 * Fetches yesterday's appointment if the patient requested it less than three hours ago. From midnight on, the back end
 * no longer lists it, but the patient may still be waiting for the doctor's call or for the prescription.
 */
export async function fetchYesterdaysAppointment(patientRecord: TokenObject): Promise<Appointment | undefined> {
  const storedAppointment = getStoredAppointmentOfYesterday(patientRecord.token);
  const requestId = storedAppointment && getRequestId(storedAppointment);
  if (!requestId || !isRecentlyRequested(storedAppointment)) return undefined;

  const appointment = await fetchAppointmentById(requestId, patientRecord);
  // If the appointment has a new date, the back end's regular lists contain it, so don't return it here.
  const isStillYesterdays = appointment && toInstant(appointment.date).isSame(toInstant(storedAppointment.date));
  return isStillYesterdays ? appointment : undefined;
}

function getStoredAppointmentOfYesterday(token: string): Appointment | undefined {
  const yesterday = getPhilippineToday().subtract(1, 'day').format(calendarDateFormat);
  const { featuredAppointment } = selectAppointmentsSince(store.getState().EventsList, token, yesterday);
  // If there was no appointment yesterday, `featuredAppointment` is today's appointment.
  const isFromToday = !!featuredAppointment && toPhil(featuredAppointment.date, calendarDateFormat) > yesterday;
  return isFromToday ? undefined : featuredAppointment;
}

function isRecentlyRequested({ requestdate }: Appointment): boolean {
  const earliestRequestDate = getCurrentTime().subtract(maxHoursSinceRequest, 'hour');
  return toInstant(requestdate || '').isAfter(earliestRequestDate);
}
