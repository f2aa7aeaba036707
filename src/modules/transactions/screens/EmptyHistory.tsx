import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';

import { useHasFilters } from '../filters/useFilter';

/** Replaces an empty list after it has loaded. `contentName` names the items of the list, such as "transactions". */
export function EmptyHistory({ contentName }: { contentName: string }) {
  const hasFilters = useHasFilters();
  if (hasFilters) {
    return <EmptyState {...EmptyStateInfo['Services Results']} textContent="No results. Please try other filters." />;
  }
  const message = `Your ${contentName} will appear here.`;
  return <EmptyState {...EmptyStateInfo.PastServices} type="centered" textContent={message} />;
}
