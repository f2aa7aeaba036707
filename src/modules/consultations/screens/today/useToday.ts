import { useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useInFront } from '@/core/hooks/useInFront';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { logEvent } from '@/core/logging/logging';
import { openAppointments } from '@/core/navigation/openTab';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import { showMessage } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { visitsOf } from '@/modules/appointments/groups/visits';
import { refreshToday } from '@/modules/appointments/lists';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { useMovedTo } from '../../readers';
import type { Consultation } from '../../types';

const pollEvery = 15_000;

/** A patient record's appointment of today, kept fresh. There is none until the clinic has been asked how it stands. */
export function useToday(token = '') {
  const tokenObject = useValidRecord(token);
  const stored = useAppSelector((state) => visitsOf(state.EventsList, token).today);
  const movedTo = useMovedTo(token, stored);
  const { doctor, patient } = useRecordPeople(token);
  const reading = useRead(async () => tokenObject && refreshToday(tokenObject), [tokenObject], {
    isWanted: !!tokenObject,
    // After the call it would else ask for patience until the next poll.
    follows: true,
  });
  const fetched = reading.isKnown;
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
  const mustLeave = useInFront() && fetched && !stored;
  useEffect(() => {
    if (!mustLeave) return;
    showMessage({ message: "Sorry, we couldn't find that appointment", fallbackToRoot: true });
    openAppointments();
  }, [mustLeave]);

  const today = usePhilippineDay();
  // Over a poor connection it does as the list has just shown it, but not one that was kept since yesterday.
  const isKnown = fetched || (reading.hasTried && !!stored && toPhil(stored.date, calendarDateFormat) === today);
  const appointment: Consultation | undefined =
    isKnown && stored ? { ...stored, token, movedTo, _eventType: 'now' } : undefined;
  return {
    appointment,
    doctor,
    patient,
    hasFailed: (reading.hasFailed || lacksRecord) && !isKnown,
    /** Whether the place in the queue may have changed since. */
    isOld: reading.isOld,
    retry,
  };
}
