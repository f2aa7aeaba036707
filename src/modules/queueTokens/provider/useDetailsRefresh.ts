import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';

import { currentPushToken } from '@/core/deviceToken';
import { useOnForeground } from '@/core/hooks/appState';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRetry } from '@/core/reading/useRetry';
import { isOutage } from '@/core/requests/RequestFailure';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';

import { verifyAndGetTokenDetailsBatched, wasToldOtherAddress } from '../service';

/**
 * Fetches the details of the account's records whenever the list of them is another one, and what is old at each return
 * to the app: a clinic may have corrected a birthday. What didn't come is asked for again after the account's next
 * refresh, of which `refreshes` is the number.
 */
export function useDetailsRefresh(refreshes: number) {
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const isIncomplete = useAppSelector(hasMissingDetails);
  const [done, setDone] = useState<{ records: TokenObject[]; refreshes: number; failure: unknown }>();
  const isOtherList = done?.records !== records;
  const isDue = refreshes > 0 && (isOtherList || (isIncomplete && done.refreshes !== refreshes));

  // One batch after the other: the next finds the details fresh that the former brought.
  const last = useRef(Promise.resolve());
  const load = (isWanted = () => true) => {
    last.current = last.current.then(async () => {
      if (!isWanted()) return;
      const failure = await verifyAndGetTokenDetailsBatched(records, store.getState().DoctorPatientsList.data);
      setDone({ records, refreshes, failure });
    });
    return last.current;
  };
  const start = useEffectEvent((_: TokenObject[], isWanted: () => boolean) => load(isWanted));
  useEffect(() => {
    if (!isDue) return;
    let isNewest = true;
    void start(records, () => isNewest);
    return () => {
      isNewest = false;
    };
  }, [isDue, records]);

  const hasFailed = Boolean(done?.failure);
  useRetry(hasFailed, load, done?.failure);
  useOnForeground(load);
  useOnBecomingTrue(useIsMistold(), load);
  return { isRefreshing: isDue, lacksAny: isIncomplete && hasFailed };
}

/** Whether a clinic was told another address for its messages than the phone has by now. */
function useIsMistold(): boolean {
  const address = useSyncExternalStore(currentPushToken.subscribe, currentPushToken.getState);
  return useAppSelector(({ DoctorPatientsList: { data } }) =>
    Object.values(data).some((entry) => wasToldOtherAddress(entry, address)),
  );
}

/** The records of which the app doesn't know yet who is behind them. */
const recordsWithoutDetails = ({ Account, DoctorPatientsList: { data, merged } }: RootState) =>
  Account.details.validTokenObjects.filter(({ token }) => !(token in data || token in merged));

export const hasMissingDetails = (state: RootState) => recordsWithoutDetails(state).length > 0;

/** Fetches who is behind these, or behind one of them. Only an outage rejects: what is refused would be each time. */
export async function fetchUnknownPeople(token?: string): Promise<void> {
  const unknown = recordsWithoutDetails(store.getState());
  const failure = await verifyAndGetTokenDetailsBatched(token ? unknown.filter((one) => one.token === token) : unknown);
  if (failure && isOutage(failure)) throw failure;
}
