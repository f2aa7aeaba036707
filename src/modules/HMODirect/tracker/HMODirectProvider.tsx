import { createContext, type ReactNode, useContext, useEffect, useState, useSyncExternalStore } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePolling } from '@/core/reading/usePolling';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useOnCallConnected } from '@/modules/calls/useOnCallConnected';

import { isCallForRequest, QueueTracker } from './QueueTracker';

export const HMODirectContext = createContext(new QueueTracker());

/** Provides the tracker of the patient's booking requests, which wait in the insurers' queues. */
export function HMODirectProvider({ children }: { children: ReactNode }) {
  const [queueTracker] = useState(() => new QueueTracker());
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const bookingRequests = useAppSelector((state) => state.EventsList.newRequests);
  const memberships = useAppSelector((state) => state.HMODirect.memberships);

  // When the patient signs out, `accessToken` changes, and React runs the cleanup of this effect.
  useEffect(() => {
    if (!accessToken) return;
    return () => queueTracker.reset();
  }, [queueTracker, accessToken]);

  // Track the requests again after each sign-in, because `reset` has removed them. Track them again when `memberships`
  // changes, too, because the tracker skips the requests of non-members.
  useEffect(() => {
    queueTracker.trackPendingRequests(bookingRequests);
  }, [queueTracker, bookingRequests, memberships, accessToken]);

  return <HMODirectContext value={queueTracker}>{children}</HMODirectContext>;
}

type Options = {
  partnerCode: string;
  pollingPeriodMs: number;
  /** By default, the patient's current request at this insurer. */
  requestToken?: string;
};

/** Polls the status of a booking request while the screen is focused. */
export function useQueueRequest({ partnerCode, pollingPeriodMs, requestToken: givenToken }: Options) {
  const tracker = useContext(HMODirectContext);
  const { focusedRequestToken: currentTokensByInsurer, rtDetails: requestsByToken } = useSyncExternalStore(
    tracker.state.subscribe,
    tracker.state.getState,
  );
  const requestToken = givenToken || currentTokensByInsurer[partnerCode] || undefined;
  const queueRequest = requestsByToken[requestToken ?? ''];

  const shouldCheck = !!requestToken && !queueRequest?.hasEnded;
  // `checkStatus` saves the status in `tracker.state` and returns no value.
  const statusCheck = useQuery(
    async () => requestToken && tracker.checkStatus({ partnerCode, requestToken }),
    [tracker.checkStatus, partnerCode, requestToken],
    { enabled: shouldCheck, refetchOnFocus: true },
  );
  const isFocused = useIsFocused();
  usePolling(statusCheck, pollingPeriodMs, isFocused && shouldCheck);
  // The doctor's call ends the booking request, even if the queue still contains it.
  useOnCallConnected({
    isExpectedCall: (callToken, storeState) => isCallForRequest(queueRequest, callToken, storeState),
    onConnected: () => {
      if (requestToken) tracker.endRequest({ partnerCode, requestToken });
    },
  });
  return {
    tracker,
    requestToken,
    queueRequest,
    isSettled: statusCheck.isSettled,
    isStatusOutdated: statusCheck.isStale,
  };
}
