import { useSyncExternalStore } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logEvent } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import {
  answeredReminders,
  fetchReminder,
  postApptConfirmationStatus,
  storeAnsweredReminder,
} from '@/modules/appointmentConfirmations/service';
import { refetchAppointments } from '@/modules/appointments/lists';

type Options = { appointmentDate?: string; onConfirmed?: () => void };

/** Fetches the reminder again on focus, because the patient may have responded on another screen. */
export function useReminder(reminderID: string, { appointmentDate, onConfirmed }: Options) {
  const reminderQuery = useQuery(() => fetchReminder(reminderID), [reminderID], { refetchOnFocus: true });
  const { value: fetchedReminder, failure, hasFailed } = reminderQuery;
  const patientResponses = useSyncExternalStore(answeredReminders.subscribe, answeredReminders.getState);
  const patientResponse = patientResponses[reminderID];
  // The reminder may have been fetched before the patient responded.
  const isReminderOutdated = patientResponse && fetchedReminder?.confirmationstatus === 'pending';
  const reminder = isReminderOutdated ? { ...fetchedReminder, ...patientResponse } : fetchedReminder;

  const isMissing = hasFailed && !isOutage(failure);
  useOnBecomingTrue(isMissing, () => showError('Appointment confirmation reminder not found.'));

  const logReminderEvent = (eventName: string, status = reminder?.confirmationstatus) =>
    logEvent(eventName)({
      token: reminder?.token,
      date: reminder?.apptdate || reminder?.queuedate || appointmentDate,
      selectedDoctor: reminder?.doctorinfo?.usertag,
      status,
    });
  const isUpToDate = reminderQuery.isLoaded && !reminderQuery.isBusy && !hasFailed;
  useOnBecomingTrue(isUpToDate, () => logReminderEvent('appt_confirmation_load'));

  const [confirm, isConfirming] = useAsyncAction(async () => {
    try {
      const response = await postApptConfirmationStatus(reminderID, 'confirm');
      storeAnsweredReminder(reminderID, response);
      if (response.confirmationstatus === 'confirmed') {
        logEvent('appt_confirmation')({ source: 'Confirm' });
        onConfirmed?.();
      }
      const patientRecord = getPatientRecord(reminder?.token);
      if (patientRecord) refetchAppointments(patientRecord);
    } catch {
      showError('An unexpected error occurred.');
    }
    logReminderEvent('appt_confirmation_answer', 'confirmed');
  });

  return { reminder, isMissing, hasFailed, refresh: reminderQuery.refresh, confirm, isConfirming };
}
