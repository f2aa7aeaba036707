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
 * Fetches yesterday's appointment if the patient requested it less than three hours ago. The back end stops listing it
 * at midnight, but the patient may still be waiting for the doctor's call or for the prescription.
 */
export async function fetchYesterdaysAppointment(patientRecord: TokenObject): Promise<Appointment | undefined> {
  const yesterday = getPhilippineToday().subtract(1, 'day').format(calendarDateFormat);
  const { EventsList } = store.getState();
  // If there were several appointments yesterday, use the one that the app has shown as the current appointment.
  const { mainAppointment: storedAppointment } = selectAppointmentsSince(EventsList, patientRecord.token, yesterday);
  const requestId = storedAppointment && getRequestId(storedAppointment);
  if (!requestId) return undefined;
  // If there was no appointment yesterday, `storedAppointment` is today's appointment.
  const isFromToday = toPhil(storedAppointment.date, calendarDateFormat) > yesterday;
  if (isFromToday) return undefined;

  const earliestRequestDate = getCurrentTime().subtract(maxHoursSinceRequest, 'hour');
  const isRecentlyRequested = toInstant(storedAppointment.requestdate || '').isAfter(earliestRequestDate);
  if (!isRecentlyRequested) return undefined;

  const appointment = await fetchAppointmentById(requestId, patientRecord);
  // If the clinic has moved the appointment to another date, the back end's lists contain it, so don't return it here.
  const hasSameDate = appointment && toInstant(appointment.date).isSame(toInstant(storedAppointment.date));
  return hasSameDate ? appointment : undefined;
}
