import { useQuery } from '@/core/reading/useQuery';
import { getAdvice } from '@/core/requests/getAdvice';
import { useAppSelector } from '@/core/store/useAppSelector';

import { FetchAccountDetails } from '../../details';

/** Returns the account's details from the store, and fetches them again each time the screen is focused. */
export function useAccountDetails() {
  const details = useAppSelector((state) => state.Account.details);
  const { hasFailed, failure, refresh } = useQuery(() => FetchAccountDetails(), [], { refetchOnFocus: true });
  // `blockbooking` is missing until the details have been fetched.
  const isLoaded = Boolean(details.blockbooking);
  return { details, isLoaded, hasFailed, advice: getAdvice(failure), onRetry: refresh };
}

export type AccountDetailsQuery = ReturnType<typeof useAccountDetails>;
