import { useCallback, useEffect, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { useAppSelector } from '@/core/store/useAppSelector';

import { FetchAccountDetails } from '../../details';

/** The account's details as they are known, fetched anew whenever the screen comes to the front. */
export function useFreshDetails() {
  const details = useAppSelector((state) => state.Account.details);
  const isInFront = useInFront();
  const [failure, setFailure] = useState<RequestFailure>();

  const refresh = useCallback(() => {
    setFailure(undefined);
    FetchAccountDetails().catch(setFailure);
  }, []);
  useEffect(() => {
    if (isInFront) refresh();
  }, [isInFront, refresh]);

  // Every reply has this list, if only an empty one.
  const isKnown = Boolean(details.blockbooking);
  return { details, isKnown, failure, refresh };
}

export type FreshDetails = ReturnType<typeof useFreshDetails>;
