import { useCallback, useEffect } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getOrFetchRecord } from '@/modules/accounts/details';
import { getAppointmentInfo } from '@/modules/appointments/bookingRequestInfo';
import { AppointmentConfirmationReminderStatus } from '@/modules/appointments/constants';
import { getRequestId, isSameAppointment } from '@/modules/appointments/eventsListSlice';
import { findCurrentAppointment } from '@/modules/appointments/groups/upcomingAppointments';
import type { Appointment } from '@/modules/appointments/types';
import { fetchPartners } from '@/modules/orders/partners/service';

import type { Consultation } from '../../types';
import { getInsurerCode } from './createDetails';

const { Confirmed } = AppointmentConfirmationReminderStatus;

const findAppointmentInLists = ({ EventsList }: RootState, consultation: Consultation) =>
  findCurrentAppointment(EventsList, consultation.token ?? '', consultation);

async function fetchConsultation(routeConsultation: Consultation): Promise<Consultation> {
  const patientRecord = routeConsultation.token ? await getOrFetchRecord(routeConsultation.token) : undefined;
  const requestId = getRequestId(routeConsultation);
  // Both fields say whether the request is from a new patient, which determines the URL.
  const requestType = routeConsultation._eventType ?? routeConsultation.matchtype;
  if (requestId) return getAppointmentInfo(requestType, requestId, patientRecord);
  // Appointments that the clinic has entered itself have no request ID. Only the lists contain such appointments.
  return { ...routeConsultation, ...findAppointmentInLists(store.getState(), routeConsultation) };
}

/**
 * Fetches the latest version of the consultation in the route params. Repeats this on focus, and when the clinic has
 * accepted or declined the patient's booking request.
 */
export function useConsultation(routeConsultation: Consultation) {
  const requestId = getRequestId(routeConsultation);
  const query = useQuery(
    async () => {
      const fetchedConsultation = await fetchConsultation(routeConsultation);
      // The screen searches for the insurer among the app's partners. If they are missing, fetch them.
      const needsInsurers = !!getInsurerCode(fetchedConsultation) && !store.getState().Partner.partners.length;
      if (needsInsurers) await fetchPartners();
      return fetchedConsultation;
    },
    [routeConsultation, requestId],
    { refetchOnFocus: true },
  );
  const { value, setValue, refreshSilently, hasFailed } = query;

  // When the clinic responds, a notification updates the lists of requests. Fetch the consultation again when the
  // request is no longer pending.
  const isRequestPending = useAppSelector(({ EventsList: { newRequests, pending } }) => {
    const isThisRequest = (request: Appointment) => isSameAppointment(request, routeConsultation);
    return newRequests.some(isThisRequest) || !!pending[routeConsultation.token ?? '']?.some(isThisRequest);
  });
  useOnBecomingTrue(!isRequestPending, refreshSilently);

  // Without a request ID, the query reads the appointment from the stored lists. Run the query again when this
  // appointment changes.
  const appointmentInLists = useAppSelector((state) =>
    requestId ? undefined : findAppointmentInLists(state, routeConsultation),
  );
  useEffect(() => {
    if (appointmentInLists) void refreshSilently();
  }, [appointmentInLists, refreshSilently]);

  const consultation = value ?? (hasFailed ? routeConsultation : undefined);
  const handleConfirmed = useCallback(() => {
    if (consultation) setValue({ ...consultation, confirmationstatus: Confirmed });
    // `setValue` has cleared the error of a failed request, so the query no longer retries this request automatically.
    // Repeat the request here.
    if (hasFailed) void refreshSilently();
  }, [consultation, setValue, hasFailed, refreshSilently]);

  return { ...query, consultation, handleConfirmed };
}
