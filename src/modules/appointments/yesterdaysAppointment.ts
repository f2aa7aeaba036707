import { getCurrentTime, getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { getRequestId } from './eventsListSlice';
import { selectUpcomingAppointments } from './groups/upcomingAppointments';
import { fetchAppointmentById } from './moves';
import type { Appointment } from './types';

/**
 * Fetches yesterday's appointment if it was requested less than three hours ago. The back end stops listing it at midnight,
 * but the patient may still be waiting for the call or the prescription.
 */
export async function fetchYesterdaysAppointment(record: TokenObject): Promise<Appointment | undefined> {
  const yesterday = getPhilippineToday().subtract(1, 'day').format(calendarDateFormat);
  const { today: stored } = selectUpcomingAppointments(store.getState().EventsList, record.token, yesterday);
  const id = stored && getRequestId(stored);
  if (!id || toPhil(stored.date, calendarDateFormat) > yesterday) return;
  const isRecentlyRequested = toInstant(stored.requestdate || '').isAfter(getCurrentTime().subtract(3, 'hour'));
  if (!isRecentlyRequested) return;

  const appointment = await fetchAppointmentById(id, record);
  // If the clinic has changed the date, the appointment is in the list of its new day.
  const hasSameDate = appointment && toInstant(appointment.date).isSame(toInstant(stored.date));
  return hasSameDate ? appointment : undefined;
}
