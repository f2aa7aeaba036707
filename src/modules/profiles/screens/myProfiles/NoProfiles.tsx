import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { useAppSelector } from '@/core/store/useAppSelector';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { hasMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';

/** Explains why no profiles are listed: they are still loading, could not be loaded, or don't exist. */
export function NoProfiles() {
  const { refreshing: isRefreshing, failure, refreshFunc } = TokenData.useValue();
  const hasUnloadedProfiles = useAppSelector(hasMissingDetails);
  const isIncomplete = Boolean(failure) || hasUnloadedProfiles;
  const hasFailed = !isRefreshing && isIncomplete;
  const hasLoadedAll = !isRefreshing && !isIncomplete;
  if (hasLoadedAll) {
    return <EmptyState {...EmptyStateInfo.Doctors} type="centered" textContent="You have no profiles yet." />;
  }
  const advice = failure ? getAdvice(failure) : TRY_LATER;
  return <LoadingOrError contentName="Your profiles" hasFailed={hasFailed} advice={advice} onRetry={refreshFunc} />;
}
