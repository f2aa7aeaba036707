import { useSyncExternalStore } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logEvent } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { getValidRecord } from '@/modules/accounts/validRecord';
import {
  answered,
  fetchReminder,
  postApptConfirmationStatus,
  storeReminderAnswer,
} from '@/modules/appointmentConfirmations/service';
import { refetchAppointments } from '@/modules/appointments/lists';

/** A reminder as the back end has it, read anew whenever the patient comes back: it may be answered by then. */
export function useReminder(reminderID: string, appointmentDate?: string, onConfirmed?: () => void) {
  const reading = useRead(() => fetchReminder(reminderID), [reminderID], { refetchOnFocus: true });
  const { value, failure, hasFailed } = reading;
  const answer = useSyncExternalStore(answered.subscribe, answered.getState)[reminderID];
  const reminder = answer && value?.confirmationstatus === 'pending' ? { ...value, ...answer } : value;

  const isMissing = hasFailed && !isOutage(failure);
  useOnBecomingTrue(isMissing, () => showError('Appointment confirmation reminder not found.'));

  const log = (event: string, status = reminder?.confirmationstatus) =>
    logEvent(event)({
      token: reminder?.token,
      date: reminder?.apptdate || reminder?.queuedate || appointmentDate,
      selectedDoctor: reminder?.doctorinfo?.usertag,
      status,
    });
  // Also each time that the patient comes back to it.
  useOnBecomingTrue(reading.isLoaded && !reading.isBusy && !hasFailed, () => log('appt_confirmation_load'));

  const [confirm, confirming] = useAsyncAction(async () => {
    try {
      const answer = await postApptConfirmationStatus(reminderID, 'confirm');
      storeReminderAnswer(reminderID, answer);
      if (answer.confirmationstatus === 'confirmed') {
        logEvent('appt_confirmation')({ source: 'Confirm' });
        onConfirmed?.();
      }
      const record = getValidRecord(reminder?.token);
      if (record) refetchAppointments(record);
    } catch {
      showError('An unexpected error occurred.');
    }
    log('appt_confirmation_answer', 'confirmed');
  });

  return { reminder, isMissing, hasFailed, refresh: reading.refresh, confirm, confirming };
}
