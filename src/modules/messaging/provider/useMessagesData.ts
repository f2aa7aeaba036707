import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { type Missing, useParts } from '@/core/dataProvider/useParts';
import { whenQuiet } from '@/core/reading/whenQuiet';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
import { useAppSelector } from '@/core/store/useAppSelector';
import { validRecordOf } from '@/modules/accounts/validRecord';
import { getAccountOrders } from '@/modules/orders/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { useReconnected } from '@/modules/realtime/SocketContext';
import { getAccountBills } from '@/modules/transactions/service';

import { grabMessagesItems, inboxSourcesOf } from '../inbox/grabMessagesItems';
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
    const chats = await getCombinedMessagesBatched(parts.flatMap((part) => validRecordOf(part) ?? []));
    const missing: Missing = new Map(chats.map((token) => [token, undefined]));
    for (const [name, fetch] of lists) {
      if (parts.includes(name) && GetAccessToken()) await fetch().catch((reason) => missing.set(name, reason));
    }
    return missing;
  },
  replacesOlder: true,
  followsRecords: true,
  staysWanted: true,
};

export function useMessagesData(): MessagesDataValue {
  const { list, catchUp } = useParts(source);
  const { data, ready, build } = useInbox(list.ready);
  useReconnected(() => void whenQuiet(catchUp));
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
  const sources = useAppSelector(inboxSourcesOf, shallowEqual);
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
