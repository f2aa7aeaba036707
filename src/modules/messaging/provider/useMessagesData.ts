import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { type Missing, useMultiRead } from '@/core/dataProvider/useMultiRead';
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

/** In milliseconds: the inbox is built once after a burst of changes. */
const buildPause = 600;

const lists = new Map<string, () => Promise<unknown>>([
  ['orders', getAccountOrders],
  ['bills', getAccountBills],
]);

const source = {
  /** The chat of each patient record, and the lists. */
  parts: () => [...getValidAccountTokens().map(({ token }) => token), ...lists.keys()],
  async read(parts: string[]): Promise<Missing> {
    const chats = await getCombinedMessagesBatched(parts.flatMap((part) => getValidRecord(part) ?? []));
    const missing: Missing = new Map(chats.map((token) => [token, undefined]));
    for (const [name, fetch] of lists) {
      if (parts.includes(name) && GetAccessToken()) await fetch().catch((reason) => missing.set(name, reason));
    }
    return missing;
  },
  replacesOlder: true,
  refetchOnRecordsChange: true,
  staysEnabled: true,
};

export function useMessagesData(): MessagesDataValue {
  const { list, refreshSilently } = useMultiRead(source);
  const { data, ready, build } = useInbox(list.ready);
  useOnReconnect(() => void whenNetworkIdle(refreshSilently));
  const { refresh, func__CreateData: goOn } = list;

  const func__Refresh = useCallback((_force?: boolean, repeats = true) => refresh({ repeats }), [refresh]);
  const func__CreateData = useCallback(
    (then?: (force: true) => void) => {
      build();
      goOn(then);
    },
    [build, goOn],
  );

  return useMemo(() => {
    const missing = [...list.missing.keys()];
    const hasFailed = missing.some((part) => lists.has(part));
    const lacksChats = missing.some((part) => !lists.has(part));
    return { ...list, ready, hasFailed, lacksChats, data, func__Refresh, func__CreateData };
  }, [list, ready, data, func__Refresh, func__CreateData]);
}

/** What was asked for is `ready` once it stands in the inbox. */
function useInbox(hasCome: boolean) {
  const records = TokenData.useValue(({ data }) => data.targetIDsTokens);
  const sources = useAppSelector(selectInboxSources, shallowEqual);
  const [inbox, setInbox] = useState({ data: InitialMessagesData, ready: false });
  const latest = useRef({ records, sources, hasCome });
  const build = useCallback(() => {
    const { records, sources, hasCome } = latest.current;
    setInbox({ data: grabMessagesItems(records, sources), ready: hasCome });
  }, []);

  useEffect(() => {
    latest.current = { records, sources, hasCome };
    const timer = setTimeout(build, buildPause);
    return () => clearTimeout(timer);
  }, [records, sources, hasCome, build]);

  return { ...inbox, build };
}
