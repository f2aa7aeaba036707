import { useEffect, useRef, useState } from 'react';

import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';

import { verifyAndGetTokenDetailsBatched } from '../service';

/** Fetches the details of the account's records whenever the list of them is another one; true while it does. */
export function useDetailsRefresh(isListKnown: boolean): boolean {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const [detailed, setDetailed] = useState<TokenObject[]>();
  const isDue = isSignedIn && isListKnown && detailed !== records;

  // One batch after the other: the next finds the details fresh that the former brought.
  const last = useRef(Promise.resolve());
  useEffect(() => {
    if (!isDue) return;
    let isNewest = true;
    last.current = last.current.then(async () => {
      if (!isNewest) return;
      await verifyAndGetTokenDetailsBatched(records, store.getState().DoctorPatientsList.data);
      setDetailed(records);
    });
    return () => {
      isNewest = false;
    };
  }, [isDue, records]);

  return isDue;
}
