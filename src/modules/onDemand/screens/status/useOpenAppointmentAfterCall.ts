import { useEffect, useRef } from 'react';

import { isServerTimeKnown } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { usePolling } from '@/core/reading/usePolling';
import { useQuery } from '@/core/reading/useQuery';
import type { TokenObject } from '@/core/tokenObject';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { getAppointmentInfo } from '@/modules/appointments/bookingRequestInfo';
import { PatientTypes } from '@/modules/appointments/constants';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { isFinalStatus } from '@/modules/appointments/groups/stages';
import { getTokenAppointments } from '@/modules/appointments/lists';
import type { Appointment } from '@/modules/appointments/types';
import { getConsultationRoute, isToday } from '@/modules/consultations/navigation';

import { isRecent } from '../../bookings';
import type { ODBooking } from '../../schemas';

const pollingPeriodMs = 15_000;

/**
 * An on-demand booking stays "accepted" even after the doctor's call. So this hook polls the booking's appointment, and
 * opens the appointment's screen when it is over.
 */
export function useOpenAppointmentAfterCall(booking: ODBooking): void {
  const { bookingdate = '', session } = booking;
  const token = session?.[0]?.token ?? '';
  const patientRecord = usePatientRecord(token);
  const appointmentRef = useRef<Appointment>(undefined);
  const refreshAppointment = async () => {
    if (patientRecord) {
      const newAppointment = await fetchAppointment(patientRecord, bookingdate, appointmentRef.current);
      // If the back end no longer returns the appointment, keep the previous version.
      appointmentRef.current = newAppointment ?? appointmentRef.current;
    }
    return appointmentRef.current;
  };
  const appointmentQuery = useQuery(refreshAppointment, [patientRecord, bookingdate], {
    enabled: !!patientRecord,
    refetchOnFocus: true,
  });
  const isScreenFocused = useIsFocused();
  usePolling(appointmentQuery, pollingPeriodMs, isScreenFocused && !!patientRecord);

  const { value: appointment, isLoaded } = appointmentQuery;
  const canCheckAge = isLoaded && isServerTimeKnown() && !!bookingdate;
  const isBookingOutdated = canCheckAge && !isRecent(booking);
  const shouldLeavePage = isFinalStatus(appointment?.status) || isBookingOutdated;
  const { replace, close } = useScreenActions();
  useEffect(() => {
    if (!shouldLeavePage || !isScreenFocused) return;
    if (appointment) replace(...getConsultationRoute({ ...appointment, token }));
    else close();
  }, [shouldLeavePage, isScreenFocused, appointment, token, replace, close]);
}

/** Fetches the appointment that the back end creates when the doctor accepts a booking. */
async function fetchAppointment(
  patientRecord: TokenObject,
  bookingDate: string,
  previousAppointment?: Appointment,
): Promise<Appointment | undefined> {
  // Yesterday's appointment isn't in today's list, so fetch it by its ID.
  const isFromYesterday = !!previousAppointment && !isToday(previousAppointment);
  const requestId = isFromYesterday ? getRequestId(previousAppointment) : '';
  if (requestId) return getAppointmentInfo(PatientTypes.EXISTING, requestId, patientRecord);

  const { now: todaysAppointment } = await getTokenAppointments(patientRecord, ['future']);
  const appointmentRequestDate = toInstant(todaysAppointment?.requestdate || '');
  const belongsToEarlierBooking = appointmentRequestDate.isBefore(toInstant(bookingDate));
  return belongsToEarlierBooking ? undefined : todaysAppointment;
}
