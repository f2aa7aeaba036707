import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { logEvent } from '@/core/logging/logging';
import { openTab } from '@/core/navigation/openTab';
import { showMessage } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { getTokenAppointments } from '@/modules/appointments/lists';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import type { Consultation } from '../../types';

const pollEvery = 15_000;

/** A patient record's appointment of today, kept fresh. There is none until the clinic has told how it stands. */
export function useToday(token = '') {
  const tokenObject = useValidRecord(token);
  const stored = useAppSelector((state) => state.EventsList.now[token]);
  const { doctor, patient } = useRecordPeople(token);
  const [fetched, setFetched] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  const poll = useCallback(() => {
    if (!tokenObject) return;
    getTokenAppointments(tokenObject, {
      reqPending: 0,
      reqDenied: 0,
      success: () => setFetched(true),
      catch: () => setFailed(true),
    });
  }, [tokenObject]);
  useEffect(() => {
    poll();
    const timer = setInterval(poll, pollEvery);
    return () => clearInterval(timer);
  }, [poll]);
  const lacksRecord = TokenData.useValue(({ refreshing }) => !refreshing && !tokenObject);
  const refreshRecords = TokenData.useValue(({ refreshFunc }) => refreshFunc);
  const retry = () => {
    setFailed(false);
    if (lacksRecord) refreshRecords();
    poll();
  };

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
    openTab('Tabbed/Doctors', { screen: 'Flow__Doctors/Appointments' });
  }, [mustLeave]);

  const appointment: Consultation | undefined = fetched && stored ? { ...stored, token, _eventType: 'now' } : undefined;
  return { appointment, doctor, patient, hasFailed: (hasFailed || lacksRecord) && !fetched, retry };
}
