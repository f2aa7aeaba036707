import { useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { logEvent } from '@/core/logging/logging';
import { openAppointments } from '@/core/navigation/openTab';
import { usePolling } from '@/core/reading/usePolling';
import { useQuery } from '@/core/reading/useQuery';
import { showMessage } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import { refreshTodaysAppointment } from '@/modules/appointments/lists';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { useReplacementId } from '../../selectors';
import type { Consultation } from '../../types';

const pollingPeriodMs = 15_000;

/** Closes the screen if there is no appointment today. */
export function useTodaysAppointment(token = '') {
  const patientRecord = usePatientRecord(token);
  const storedAppointment = useAppSelector(
    (state) => selectUpcomingAppointments(state.EventsList, token).todaysAppointment,
  );
  const movedTo = useReplacementId(token, storedAppointment);
  const { doctor, patient } = useDoctorAndPatient(token);
  const query = useQuery(async () => patientRecord && refreshTodaysAppointment(patientRecord), [patientRecord], {
    enabled: !!patientRecord,
    // Update the screen immediately after a call, instead of at the next poll.
    refetchOnFocus: true,
  });
  usePolling(query, pollingPeriodMs, !!patientRecord);
  const isRecordMissing = TokenData.useValue(({ refreshing }) => !refreshing && !patientRecord);
  const refreshRecords = TokenData.useValue(({ refreshFunc }) => refreshFunc);
  const retry = () => {
    if (isRecordMissing) refreshRecords();
    else void query.refresh();
  };

  const logScreenView = useEffectEvent(() =>
    logEvent('appt_screen')({ token, date: storedAppointment?.date, selectedDoctor: doctor?.usertag }),
  );
  useEffect(() => {
    if (query.isLoaded) logScreenView();
  }, [query.isLoaded]);

  useCloseIfAppointmentMissing(query.isLoaded && !storedAppointment);

  const today = usePhilippineDay();
  const isStoredForToday = !!storedAppointment && toPhil(storedAppointment.date, calendarDateFormat) === today;
  const hasFirstRequestFailed = query.isSettled && !query.isLoaded;
  // Without a response, the stored appointment can be outdated, so check its date.
  const canShowAppointment = query.isLoaded || (hasFirstRequestFailed && isStoredForToday);
  const appointment: Consultation | undefined =
    canShowAppointment && storedAppointment ? { ...storedAppointment, token, movedTo, _eventType: 'now' } : undefined;
  return {
    appointment,
    doctor,
    patient,
    hasFailed: (query.hasFailed || isRecordMissing) && !canShowAppointment,
    /** Whether the patient's place in the queue may have changed since the last successful request. */
    isStale: query.isStale,
    retry,
  };
}

function useCloseIfAppointmentMissing(isAppointmentMissing: boolean) {
  const isFocused = useIsFocused();
  // Only close a focused screen. During a call, closing this screen would also close the call in front of it.
  const shouldClose = isFocused && isAppointmentMissing;
  useEffect(() => {
    if (!shouldClose) return;
    showMessage({ message: "Sorry, we couldn't find that appointment", fallbackToRoot: true });
    // Opening the list of appointments closes this screen.
    openAppointments();
  }, [shouldClose]);
}
