import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { NotLoaded } from '@/components/widgets/notes/NotLoaded';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { lacksDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';

/** Stands in place of the account's people: they are on their way, didn't come, or there are none. */
export function NoProfiles() {
  const { refreshing, failure, refreshFunc } = TokenData.useValue();
  const isIncomplete = useAppSelector(lacksDetails);
  if (refreshing || failure || isIncomplete) {
    const advice = failure ? adviceFor(failure) : TRY_LATER;
    return <NotLoaded what="Your profiles" hasFailed={!refreshing} advice={advice} onRetry={refreshFunc} />;
  }
  return <EmptyState {...EmptyStateInfo.Doctors} type="centered" textContent="You have no profiles yet." />;
}
