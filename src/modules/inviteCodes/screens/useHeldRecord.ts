import { useEffect, useEffectEvent, useState } from 'react';

import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { validRecordOf } from '@/modules/accounts/validRecord';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

/** Whom one of the account's records joins. What the phone knows shows at once, while it is fetched anew. */
export function useHeldRecord(token = '') {
  const [problem, setProblem] = useState<Problem>();

  const fail = (failure?: unknown) =>
    setProblem({ message: 'The profile could not be loaded.', advice: failure ? adviceFor(failure) : TRY_LATER });

  async function load() {
    setProblem(undefined);
    try {
      // Another phone may have taken it.
      if (!validRecordOf(token)) await FetchAccountDetails({ firstAttempt: true });
      const record = validRecordOf(token);
      if (record) verifyAndGetTokenDetails(record, { sharedToken: 'ClaimedInviteCode', catch: fail });
      else fail();
    } catch (failure) {
      fail(failure);
    }
  }
  const start = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another record is loaded anew
  useEffect(() => void start(), [token]);

  const people = useRecordPeople(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isSettled = Boolean(people.patient) || isMerged;
  return { ...people, isMerged, isLoading: !isSettled && !problem, problem: isSettled ? undefined : problem, load };
}
