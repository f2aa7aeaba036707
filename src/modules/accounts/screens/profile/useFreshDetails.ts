import { useRead } from '@/core/reading/useRead';
import { adviceFor } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';

import { FetchAccountDetails } from '../../details';

/** The account's details as they are known, fetched anew whenever the screen comes to the front. */
export function useFreshDetails() {
  const details = useAppSelector((state) => state.Account.details);
  const { hasFailed, failure, refresh } = useRead(() => FetchAccountDetails(), [], { refetchOnFocus: true });
  // Every reply has this list, if only an empty one.
  const isKnown = Boolean(details.blockbooking);
  return { details, isKnown, hasFailed, advice: adviceFor(failure), onRetry: refresh };
}

export type FreshDetails = ReturnType<typeof useFreshDetails>;
