import { useEffect } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FetchAccountDetails } from '@/modules/accounts/details';

/** The account's details as they are known, fetched anew whenever the screen comes to the front. */
export function useFreshDetails() {
  const isInFront = useInFront();
  useEffect(() => {
    if (isInFront) FetchAccountDetails().catch(() => {});
  }, [isInFront]);
  return useAppSelector((state) => state.Account.details);
}
