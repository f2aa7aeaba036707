import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';
import { useOnePress } from '@/core/hooks/useOnePress';
import { logEvent } from '@/core/logging/logging';
import { tellError } from '@/core/snackbar/tell';
import { validRecordOf } from '@/modules/accounts/validRecord';
import type { ReminderStatus } from '@/modules/appointmentConfirmations/replies';
import { getApptConfirmationStatus, postApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';
import { refetchLists } from '@/modules/appointments/lists';

/** A reminder as the back end has it, read anew whenever the patient comes back: it may be answered by then. */
export function useReminder(reminderID: string, appointmentDate?: string, onConfirmed?: () => void) {
  const [reminder, setReminder] = useState<ReminderStatus>();
  const [hasFailed, setHasFailed] = useState(false);
  const ask = useNewest();

  const reload = useCallback(async () => {
    const isNewest = ask();
    const found = await getApptConfirmationStatus(reminderID).catch(() => undefined);
    if (!isNewest()) return;
    setReminder(found);
    setHasFailed(!found);
    if (!found) tellError('Appointment confirmation reminder not found.');
  }, [ask, reminderID]);

  const isInFront = useInFront();
  useEffect(() => {
    if (isInFront) void reload();
  }, [isInFront, reload]);

  const log = (event: string, status = reminder?.confirmationstatus) =>
    logEvent(event)({
      token: reminder?.token,
      date: reminder?.apptdate || reminder?.queuedate || appointmentDate,
      selectedDoctor: reminder?.doctorinfo?.usertag,
      status,
    });

  const [isLoaded, setIsLoaded] = useState(false);
  if (reminder && !isLoaded) setIsLoaded(true);
  const logLoad = useEffectEvent(() => log('appt_confirmation_load'));
  useEffect(() => {
    if (isLoaded) logLoad();
  }, [isLoaded]);

  const [confirm, confirming] = useOnePress(async () => {
    try {
      await postApptConfirmationStatus(reminderID, 'confirm');
      logEvent('appt_confirmation')({ source: 'Confirm' });
      // A look that is still under way knows nothing of this answer.
      ask();
      setReminder((held) => held && { ...held, confirmationstatus: 'confirmed' });
      onConfirmed?.();
      const record = validRecordOf(reminder?.token);
      if (record) refetchLists(record);
    } catch {
      tellError('An unexpected error occurred.');
    }
    log('appt_confirmation_answer', 'confirmed');
  });

  return { reminder, hasFailed, confirm, confirming };
}
