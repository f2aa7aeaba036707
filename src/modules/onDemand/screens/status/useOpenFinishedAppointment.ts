import { useEffect, useRef } from 'react';

import { isServerTimeKnown } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import type { TokenObject } from '@/core/tokenObject';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { isFinalStatus } from '@/modules/appointments/groups/stages';
import { getTokenAppointments } from '@/modules/appointments/lists';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import type { Appointment } from '@/modules/appointments/types';
import { getConsultationRoute, isToday } from '@/modules/consultations/navigation';

import { isRecent } from '../../bookings';
import type { ODBooking } from '../../schemas';

const pollingInterval = 15_000;

/**
 * Replaces the status page with the visit's page once the visit is over or was missed. The booking itself stays
 * "accepted" forever, so the page would keep promising a call. Closes the page if the booking is too old and no visit
 * was found.
 */
export function useOpenFinishedAppointment(booking: ODBooking): void {
  const { bookingdate = '', session } = booking;
  const token = session?.[0]?.token ?? '';
  const record = useValidRecord(token);
  const lastVisit = useRef<Appointment>(undefined);
  const query = useRead(
    async () => {
      if (record) {
        const newVisit = await fetchVisit(record, bookingdate, lastVisit.current);
        lastVisit.current = newVisit ?? lastVisit.current;
      }
      return lastVisit.current;
    },
    [record, bookingdate],
    { enabled: !!record, refetchOnFocus: true },
  );
  const isScreenFocused = useIsFocused();
  usePolling(query, pollingInterval, isScreenFocused && !!record);

  const { value: visit, isLoaded } = query;
  const isBookingOutdated = isLoaded && isServerTimeKnown() && !!bookingdate && !isRecent(booking);
  const isOver = isFinalStatus(visit?.status) || isBookingOutdated;
  const { replace, close } = useOwnScreen();
  useEffect(() => {
    if (!isOver || !isScreenFocused) return;
    if (visit) replace(...getConsultationRoute({ ...visit, token }));
    else close();
  }, [isOver, isScreenFocused, visit, token, replace, close]);
}

async function fetchVisit(
  record: TokenObject,
  bookingDate: string,
  lastVisit?: Appointment,
): Promise<Appointment | undefined> {
  // Today's list no longer contains the visit after midnight, so it is fetched by its ID.
  const pastVisitID = lastVisit && !isToday(lastVisit) && getRequestId(lastVisit);
  if (pastVisitID) return getAppointmentInfo(undefined, pastVisitID, record);

  const { now: todaysVisit } = await getTokenAppointments(record, ['future']);
  // The patient may have had another visit with the same doctor earlier today.
  const isEarlierVisit = toInstant(todaysVisit?.requestdate || '').isBefore(toInstant(bookingDate));
  return isEarlierVisit ? undefined : todaysVisit;
}
