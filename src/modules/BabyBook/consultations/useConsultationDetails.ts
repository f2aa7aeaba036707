import { useCallback, useState } from 'react';

import { philippineToday } from '@/core/clock';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { tellError } from '@/core/snackbar/tell';
import { dayOf } from '@/modules/healthRecords/babies/age';
import type { PastConsultation } from '@/modules/healthRecords/replies';
import { BabyBookService } from '@/modules/healthRecords/service';

import type { VisitParams } from '../routeNames';
import { useVisitPolling } from '../useVisitPolling';

const fetchFailed = 'An unexpected error occurred when fetching consultation details.';

const wasYesterday = ({ starttime, endtime, date }: PastConsultation) =>
  philippineToday().diff(dayOf(starttime || endtime || date), 'day') === 1;

/** One visit, kept fresh while its screen is in front. */
export function useConsultationDetails({ token = '', pqeid = '' }: Partial<VisitParams> = {}) {
  const stillOpen = useStillOpen();
  const [answers, setAnswers] = useState<Record<string, PastConsultation | undefined>>({});
  // A screen that is given another visit must not go on showing the first.
  const key = `${token}/${pqeid}`;

  const load = useCallback(async () => {
    try {
      const visit = await BabyBookService.getConsultationDetails({ token, pqeid });
      setAnswers((held) => ({ ...held, [key]: visit }));
    } catch {
      if (stillOpen()) tellError(fetchFailed, { instanceID: 'visit' });
    }
  }, [token, pqeid, key, stillOpen]);
  const { refresh, refreshing } = useVisitPolling(load);

  const consultationDetails = answers[key];
  const isConsultationYesterday = !!consultationDetails && wasYesterday(consultationDetails);
  const isAnswered = key in answers;
  return { consultationDetails, isAnswered, isConsultationYesterday, refresh, refreshing };
}
