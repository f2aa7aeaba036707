import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { type FailedParts, useMultiQuery } from '@/core/dataProvider/useMultiQuery';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { getAccountOrders } from '@/modules/orders/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { useOnReconnect } from '@/modules/realtime/SocketContext';
import { getAccountBills } from '@/modules/transactions/service';

import { grabMessagesItems, selectInboxSources } from '../inbox/grabMessagesItems';
import { InitialMessagesData } from '../inbox/types';
import { getCombinedMessagesBatched } from '../service';
import type { MessagesDataValue } from './MessagesData';

/** Delays the build of the inbox, so that several changes in a row cause only one build. */
const buildDelayMs = 600;

const orderAndBillFetchers = new Map<string, () => Promise<unknown>>([
  ['orders', getAccountOrders],
  ['bills', getAccountBills],
]);

/**
 * The inbox is fetched in several parts: "orders", "bills", and one part for each chat with a clinic. The name of a
 * chat's part is the token of the patient record.
 */
const inboxSource = {
  parts: () => [...getValidAccountTokens().map(({ token }) => token), ...orderAndBillFetchers.keys()],
  async read(parts: string[]): Promise<FailedParts> {
    const records = parts.flatMap((part) => getPatientRecord(part) ?? []);
    const failedTokens = await getCombinedMessagesBatched(records);
    const failedParts: FailedParts = new Map(failedTokens.map((token) => [token, undefined]));
    for (const [listName, fetchList] of orderAndBillFetchers) {
      // The patient may have signed out during the previous request.
      const isSignedIn = Boolean(GetAccessToken());
      if (!isSignedIn || !parts.includes(listName)) continue;
      await fetchList().catch((error) => failedParts.set(listName, error));
    }
    return failedParts;
  },
  replacesOlder: true,
  refetchOnRecordsChange: true,
  staysEnabled: true,
};

export function useMessagesData(): MessagesDataValue {
  const { queryState, refreshSilently } = useMultiQuery(inboxSource);
  const { data, ready: isInboxReady, buildInboxNow } = useInbox(queryState.ready);
  useOnReconnect(() => void whenNetworkIdle(refreshSilently));
  const { refresh } = queryState;

  // Some other data providers need `force`, so callers pass it to all of them. The inbox ignores it.
  const func__Refresh = useCallback((_force?: boolean, shouldPoll = true) => refresh({ shouldPoll }), [refresh]);
  const func__CreateData = useCallback(
    (refreshInbox?: (force: true) => void) => {
      // Show the stored messages until the refresh has finished.
      buildInboxNow();
      const force = true;
      refreshInbox?.(force);
    },
    [buildInboxNow],
  );

  return useMemo(() => {
    const failedParts = [...queryState.missing.keys()];
    // Each part of the inbox contains the orders, the bills or one chat.
    const isChat = (part: string) => !orderAndBillFetchers.has(part);
    const hasMissingChats = failedParts.some(isChat);
    const hasMissingOrdersOrBills = failedParts.some((part) => !isChat(part));
    return {
      ...queryState,
      data,
      ready: isInboxReady,
      hasFailed: hasMissingOrdersOrBills,
      hasMissingChats,
      func__Refresh,
      func__CreateData,
    };
  }, [queryState, isInboxReady, data, func__Refresh, func__CreateData]);
}

/**
 * Builds the inbox from the store, `buildDelayMs` after the last change in the store. `buildInboxNow` doesn't wait for
 * this delay.
 */
function useInbox(hasFetched: boolean) {
  const patientRecords = TokenData.useValue(({ data }) => data.targetIDsTokens);
  const inboxSources = useAppSelector(selectInboxSources, shallowEqual);
  const [inbox, setInbox] = useState({ data: InitialMessagesData, ready: false });
  const buildInbox = useCallback(() => {
    const data = grabMessagesItems(patientRecords, inboxSources);
    setInbox({ data, ready: hasFetched });
  }, [patientRecords, inboxSources, hasFetched]);

  const latestBuildInboxRef = useRef(buildInbox);
  useEffect(() => {
    latestBuildInboxRef.current = buildInbox;
    // The next change restarts this timer.
    const timer = setTimeout(buildInbox, buildDelayMs);
    return () => clearTimeout(timer);
  }, [buildInbox]);

  // This function never changes, because a new function would render all components that use the inbox.
  const buildInboxNow = useCallback(() => latestBuildInboxRef.current(), []);
  return { ...inbox, buildInboxNow };
}
