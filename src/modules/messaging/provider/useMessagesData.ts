import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { type FailedParts, useMultiQuery } from '@/core/dataProvider/useMultiQuery';
import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getValidRecord } from '@/modules/accounts/validRecord';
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

const listFetchers = new Map<string, () => Promise<unknown>>([
  ['orders', getAccountOrders],
  ['bills', getAccountBills],
]);

/**
 * The inbox is fetched in several parts: "orders", "bills", and one part for each chat with a clinic. The name of a
 * chat's part is the token of the patient record.
 */
const inboxSource = {
  parts: () => [...getValidAccountTokens().map(({ token }) => token), ...listFetchers.keys()],
  async read(parts: string[]): Promise<FailedParts> {
    const records = parts.flatMap((part) => getValidRecord(part) ?? []);
    const failedTokens = await getCombinedMessagesBatched(records);
    const failedParts: FailedParts = new Map(failedTokens.map((token) => [token, undefined]));
    for (const [listName, fetchList] of listFetchers) {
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
  const { data, ready: isInboxReady, buildInbox } = useInbox(queryState.ready);
  useOnReconnect(() => void whenNetworkIdle(refreshSilently));
  const { refresh } = queryState;

  // Some other data providers need `force`, so callers pass it to all of them. The inbox ignores it.
  const func__Refresh = useCallback((_force?: boolean, shouldPoll = true) => refresh({ shouldPoll }), [refresh]);
  const func__CreateData = useCallback(
    (refreshCallback?: (force: true) => void) => {
      buildInbox();
      refreshCallback?.(true);
    },
    [buildInbox],
  );

  return useMemo(() => {
    // The parts of the inbox that could not be fetched: "orders", "bills", and the tokens of chats.
    const failedParts = [...queryState.missing.keys()];
    const isOrdersOrBills = (part: string) => listFetchers.has(part);
    const hasFailed = failedParts.some(isOrdersOrBills);
    const hasMissingChats = failedParts.some((part) => !isOrdersOrBills(part));
    const inbox = { data, ready: isInboxReady };
    return { ...queryState, ...inbox, hasFailed, hasMissingChats, func__Refresh, func__CreateData };
  }, [queryState, isInboxReady, data, func__Refresh, func__CreateData]);
}

/** Builds the inbox from the store. `ready` becomes true when the inbox contains the fetched data. */
function useInbox(hasFetched: boolean) {
  const patientRecords = TokenData.useValue(({ data }) => data.targetIDsTokens);
  const inboxSources = useAppSelector(selectInboxSources, shallowEqual);
  const [inbox, setInbox] = useState({ data: InitialMessagesData, ready: false });
  // `buildInbox` reads its inputs from a ref, so that it stays the same function. A new function would immediately
  // render all components that use the inbox.
  const latestInputsRef = useRef({ records: patientRecords, sources: inboxSources, hasFetched });
  /** Builds the inbox immediately, from the inputs that the effect below has stored. */
  const buildInbox = useCallback(() => {
    const latestInputs = latestInputsRef.current;
    const data = grabMessagesItems(latestInputs.records, latestInputs.sources);
    setInbox({ data, ready: latestInputs.hasFetched });
  }, []);

  // Build the inbox when its inputs haven't changed for `buildDelayMs`.
  useEffect(() => {
    latestInputsRef.current = { records: patientRecords, sources: inboxSources, hasFetched };
    const timer = setTimeout(buildInbox, buildDelayMs);
    return () => clearTimeout(timer);
  }, [patientRecords, inboxSources, hasFetched, buildInbox]);

  return { ...inbox, buildInbox };
}
