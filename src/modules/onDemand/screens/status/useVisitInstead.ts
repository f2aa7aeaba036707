import { useEffect, useRef } from 'react';

import { isTimeKnown } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useInFront } from '@/core/hooks/useInFront';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import type { TokenObject } from '@/core/tokenObject';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { requestIdOf } from '@/modules/appointments/eventsListSlice';
import { isPast } from '@/modules/appointments/groups/stages';
import { getTokenAppointments } from '@/modules/appointments/lists';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import type { Appointment } from '@/modules/appointments/types';
import { isTodays, visitRoute } from '@/modules/consultations/ways';

import { isRecent } from '../../bookings';
import type { ODBooking } from '../../replies';

/**
 * An accepted request stays accepted, whatever becomes of its call. So what promises the call gives way to the visit once
 * that is over or was missed, and at the latest when nobody can mean "now" any more.
 */
export function useVisitInstead(booking: ODBooking): void {
  const { bookingdate = '', session } = booking;
  const token = session?.[0]?.token ?? '';
  const record = useValidRecord(token);
  const last = useRef<Appointment>(undefined);
  const reading = useRead(
    async () => {
      if (record) last.current = (await findVisit(record, bookingdate, last.current)) ?? last.current;
      return last.current;
    },
    [record, bookingdate],
    { isWanted: !!record, follows: true },
  );
  const isInFront = useInFront();
  usePolling(reading, 15_000, isInFront && !!record);

  const { value: visit, isKnown } = reading;
  const isOutdated = isKnown && isTimeKnown() && !!bookingdate && !isRecent(booking);
  const isOver = isPast(visit?.status) || isOutdated;
  const { replace, close } = useOwnScreen();
  useEffect(() => {
    if (!isOver || !isInFront) return;
    if (visit) replace(...visitRoute({ ...visit, token }));
    else close();
  }, [isOver, isInFront, visit, token, replace, close]);
}

/** The day's list has it until midnight; from then on it is asked for by its id. */
async function findVisit(record: TokenObject, askedAt: string, last?: Appointment): Promise<Appointment | undefined> {
  const id = last && !isTodays(last) && requestIdOf(last);
  if (id) return getAppointmentInfo(undefined, id, record);
  const { now } = await getTokenAppointments(record, ['future']);
  // The doctor may have seen or missed the same patient earlier that day.
  const isOlder = toInstant(now?.requestdate || '').isBefore(toInstant(askedAt));
  return isOlder ? undefined : now;
}
