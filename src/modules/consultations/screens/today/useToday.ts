import { useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { logEvent } from '@/core/logging/logging';
import { openAppointments } from '@/core/navigation/openTab';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import { showMessage } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import { refreshTodaysAppointment } from '@/modules/appointments/lists';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { useMovedTo } from '../../selectors';
import type { Consultation } from '../../types';

const pollEvery = 15_000;

/** A patient record's appointment of today, kept fresh. There is none until the clinic has been asked how it stands. */
export function useToday(token = '') {
  const tokenObject = useValidRecord(token);
  const stored = useAppSelector((state) => selectUpcomingAppointments(state.EventsList, token).today);
  const movedTo = useMovedTo(token, stored);
  const { doctor, patient } = useDoctorAndPatient(token);
  const reading = useRead(async () => tokenObject && refreshTodaysAppointment(tokenObject), [tokenObject], {
    enabled: !!tokenObject,
    // After the call it would else ask for patience until the next poll.
    refetchOnFocus: true,
  });
  const fetched = reading.isLoaded;
  usePolling(reading, pollEvery, !!tokenObject);
  const lacksRecord = TokenData.useValue(({ refreshing }) => !refreshing && !tokenObject);
  const refreshRecords = TokenData.useValue(({ refreshFunc }) => refreshFunc);
  const retry = () => void (lacksRecord ? refreshRecords() : reading.refresh());

  const logOpening = useEffectEvent(() =>
    logEvent('appt_screen')({ token, date: stored?.date, selectedDoctor: doctor?.usertag }),
  );
  useEffect(() => {
    if (fetched) logOpening();
  }, [fetched]);

  // Not from under a call that runs past midnight.
  const mustLeave = useIsFocused() && fetched && !stored;
  useEffect(() => {
    if (!mustLeave) return;
    showMessage({ message: "Sorry, we couldn't find that appointment", fallbackToRoot: true });
    openAppointments();
  }, [mustLeave]);

  const today = usePhilippineDay();
  // Over a poor connection it does as the list has just shown it, but not one that was kept since yesterday.
  const isKnown = fetched || (reading.isSettled && !!stored && toPhil(stored.date, calendarDateFormat) === today);
  const appointment: Consultation | undefined =
    isKnown && stored ? { ...stored, token, movedTo, _eventType: 'now' } : undefined;
  return {
    appointment,
    doctor,
    patient,
    hasFailed: (reading.hasFailed || lacksRecord) && !isKnown,
    /** Whether the place in the queue may have changed since. */
    isStale: reading.isStale,
    retry,
  };
}
