/*
 * Loads one past consultation and adds whether it took place yesterday. The query depends on the
 * token and the queue entry, the polling hook gets the same query, and a failure is reported in a
 * message.
 */
import { getPhilippineToday } from '@/core/clock';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { showError } from '@/core/snackbar/showMessage';
import { toPhilippineDay } from '@/modules/healthRecords/babies/age';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';
import { useQueryAfterTransitions } from '@/modules/healthRecords/useQueryAfterTransitions';

import type { ConsultationParams } from '../routeNames';
import { usePastConsultationPolling } from '../usePastConsultationPolling';

const fetchErrorMessage = 'An unexpected error occurred when fetching consultation details.';

/**
 * Takes the day from the start time, else the end time, else the date, and `||` skips empty
 * strings too. Only a difference of exactly 1 counts, so visits today (0) or two days ago (2)
 * don't.
 */
function wasYesterday({ starttime, endtime, date }: PastConsultation) {
  const consultationDay = toPhilippineDay(starttime || endtime || date);
  return getPhilippineToday().diff(consultationDay, 'day') === 1;
}

/** Fetches a past consultation, and refreshes it regularly while the screen is focused. */
export function useConsultationDetails({ token = '', pqeid: queueEntryId = '' }: Partial<ConsultationParams> = {}) {
  const query = useQueryAfterTransitions(
    () => BabyBookService.getConsultationDetails({ token, pqeid: queueEntryId }),
    [token, queueEntryId],
  );
  usePastConsultationPolling(query);
  useOnBecomingTrue(query.hasFailed, () => void showError(fetchErrorMessage, { instanceID: 'visit' }));
  // Without a loaded consultation the flag is false, so callers can use it right away.
  return { ...query, isConsultationYesterday: !!query.value && wasYesterday(query.value) };
}
