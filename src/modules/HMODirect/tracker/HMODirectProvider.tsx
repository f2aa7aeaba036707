import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useOnCallConnected } from '@/modules/calls/useOnCallConnected';

import { isCallFor, Tracker } from './Tracker';

export const HMODirectContext = createContext(new Tracker());

export function HMODirectProvider({ children }: { children: ReactNode }) {
  const [tracker] = useState(() => new Tracker());
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const requests = useAppSelector((state) => state.EventsList.newRequests);
  const memberships = useAppSelector((state) => state.HMODirect.memberships);

  // The memberships decide which requests count.
  useEffect(() => tracker.adopt(requests), [tracker, requests, memberships, accessToken]);

  useEffect(() => (accessToken ? () => tracker.forget() : undefined), [tracker, accessToken]);

  return <HMODirectContext value={tracker}>{children}</HMODirectContext>;
}

/** The request that is followed at an insurer, or the one given: checked once a period while its screen is in front. */
export function useQueueRequest(partnerCode: string, period: number, givenToken?: string) {
  const tracker = useContext(HMODirectContext);
  const { focusedRequestToken, rtDetails } = useSyncExternalStore(tracker.state.subscribe, tracker.state.getState);
  const requestToken = givenToken || focusedRequestToken[partnerCode] || undefined;
  const record = rtDetails[requestToken ?? ''];

  const isWanted = !!requestToken && !record?.hasEnded;
  const reading = useRead(
    async () => requestToken && tracker.check({ partnerCode, requestToken }),
    [tracker.check, partnerCode, requestToken],
    { enabled: isWanted, refetchOnFocus: true },
  );
  usePolling(reading, period, useIsFocused() && isWanted);
  // The patient has waited for this: a queue that still has the request promises nothing more.
  useOnCallConnected(isCallFor(record), () => requestToken && tracker.end({ partnerCode, requestToken }));
  return { tracker, requestToken, record, isSettled: reading.isSettled, isStale: reading.isStale };
}
