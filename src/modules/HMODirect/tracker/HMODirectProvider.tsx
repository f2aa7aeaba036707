import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { Tracker } from './Tracker';

export const HMODirectContext = createContext(new Tracker());

export function HMODirectProvider({ children }: { children: ReactNode }) {
  const [tracker] = useState(() => new Tracker());
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const requests = useAppSelector((state) => state.EventsList.newRequests);
  const memberships = useAppSelector((state) => state.HMODirect.memberships);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the memberships decide which requests count
  useEffect(() => tracker.adopt(requests), [tracker, requests, memberships, accessToken]);

  useEffect(() => {
    if (!accessToken) return;
    for (const [partnerCode, requestToken] of Object.entries(tracker.state.value.focusedRequestToken)) {
      if (requestToken) tracker.doLogic({ partnerCode, requestToken });
    }
    return () => tracker.forget();
  }, [tracker, accessToken]);

  return <HMODirectContext value={tracker}>{children}</HMODirectContext>;
}

/** The request that is followed at an insurer, or the one given, with what is known of it. */
export function useQueueRequest(partnerCode: string, givenToken?: string) {
  const tracker = useContext(HMODirectContext);
  const { focusedRequestToken, rtDetails } = useSyncExternalStore(tracker.state.subscribe, tracker.state.getState);
  const requestToken = givenToken || focusedRequestToken[partnerCode] || undefined;
  return { tracker, requestToken, record: rtDetails[requestToken ?? ''] };
}
