import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { useRead } from '@/core/hooks/useRead';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { outcomeOf } from '@/core/requests/settle';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findRecord } from '@/modules/accounts/details';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

async function load(token: string) {
  const record = await findRecord(token);
  if (record)
    await outcomeOf((callbacks) =>
      verifyAndGetTokenDetails(record, { sharedToken: 'ClaimedInviteCode', ...callbacks }),
    );
}

/** Whom one of the account's records joins. What the phone knows shows at once, while it is fetched anew. */
export function useHeldRecord(token = '') {
  const { isBusy, hasFailed, failure, refresh } = useRead(() => load(token), { key: token });
  const people = useRecordPeople(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isSettled = Boolean(people.patient) || isMerged;

  const problem: Problem | undefined =
    isSettled || isBusy
      ? undefined
      : { message: 'The profile could not be loaded.', advice: hasFailed ? adviceFor(failure) : TRY_LATER };
  return { ...people, isMerged, isLoading: !isSettled && isBusy, problem, refresh };
}
