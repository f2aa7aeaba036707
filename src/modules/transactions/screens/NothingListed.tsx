import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';

import { useIsFiltered } from '../filters/useFilter';

/** For a tab whose list has come, and has nothing to show. */
export const NothingListed = ({ what }: { what: string }) =>
  useIsFiltered() ? (
    <EmptyState {...EmptyStateInfo['Services Results']} textContent="No results. Please try other filters." />
  ) : (
    <EmptyState {...EmptyStateInfo.PastServices} type="centered" textContent={`Your ${what} will appear here.`} />
  );
