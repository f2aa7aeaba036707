import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { useRepeating } from '@/core/dataProvider/useRepeating';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { GetAccessToken, getTokenObject, getValidAccountTokens } from '@/core/requests/account';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { getAccountOrders } from '@/modules/orders/service';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';
import { getAccountBills } from '@/modules/transactions/service';

import { grabMessagesItems, inboxSourcesOf } from '../inbox/grabMessagesItems';
import { InitialMessagesData } from '../inbox/types';
import { getCombinedMessagesBatched } from '../service';
import type { MessagesDataValue } from './MessagesData';

/** In milliseconds: the inbox is built once after a burst of changes. */
const buildPause = 600;
/** In seconds. */
const freshFor = 30;

export function useMessagesData(): MessagesDataValue {
  const [ready, setReady] = useState(false);
  const { data, build } = useInbox();
  const { refreshing, hasFailed, lacksChats, calls, fetchNewChats } = useRefresh();

  const tokens = useAppSelector((state) => state.Account.details.validTokenObjects);
  const onOtherTokens = useEffectEvent(() => {
    if (!ready) return;
    calls.func__Refresh();
    fetchNewChats();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for every new list
  useEffect(() => void onOtherTokens(), [tokens]);

  const func__CreateData = useCallback(
    (then?: (force: true) => void) => {
      build();
      setReady(true);
      then?.(true);
    },
    [build],
  );

  return useMemo(
    () => ({ ready, refreshing, hasFailed, lacksChats, data, func__CreateData, ...calls }),
    [ready, refreshing, hasFailed, lacksChats, data, func__CreateData, calls],
  );
}

function useInbox() {
  const records = TokenData.useValue(({ data }) => data.targetIDsTokens);
  const sources = useAppSelector(inboxSourcesOf, shallowEqual);
  const [data, setData] = useState(InitialMessagesData);
  const latest = useRef({ records, sources });
  const build = useCallback(() => setData(grabMessagesItems(latest.current.records, latest.current.sources)), []);

  useEffect(() => {
    latest.current = { records, sources };
    const timer = setTimeout(build, buildPause);
    return () => clearTimeout(timer);
  }, [records, sources, build]);

  return { data, build };
}

const lists: (() => Promise<unknown>)[] = [getAccountOrders, getAccountBills];

function useRefresh() {
  const [refreshing, setRefreshing] = useState(false);
  const [isWanted, setWanted] = useState(false);
  /** What didn't come: the tokens of records, and lists. */
  const [lacking, setLacking] = useState({ chats: [] as string[], lists: [] as typeof lists });
  const repeating = useRepeating();
  const state = useRef({
    running: false,
    blocked: false,
    closed: false,
    lastStart: 0,
    asked: [] as TokenObject[],
  }).current;
  useEffect(() => {
    state.closed = false;
    return () => {
      state.closed = true;
    };
  }, [state]);

  const fetchChats = useCallback(
    async (records: TokenObject[]) => {
      const failed = await getCombinedMessagesBatched(records);
      const isStillLacking = (token: string) =>
        getTokenObject(token) && !records.some((record) => record.token === token);
      setLacking((last) => ({ ...last, chats: [...last.chats.filter(isStillLacking), ...failed] }));
      // What didn't come isn't fresh: it may be asked for again at once.
      if (failed.length && !state.running) state.lastStart = 0;
      return !failed.length;
    },
    [state],
  );

  const fetchLists = useCallback(async (wanted: typeof lists) => {
    const failed: typeof lists = [];
    for (const fetch of wanted) {
      if (GetAccessToken()) await fetch().catch(() => failed.push(fetch));
    }
    setLacking((last) => ({ ...last, lists: failed }));
    return !failed.length;
  }, []);

  const isLacking = lacking.chats.length + lacking.lists.length > 0;
  useTryAgain(isWanted && isLacking, async () => {
    if (state.running) return;
    await fetchChats(lacking.chats.flatMap((token) => getTokenObject(token) ?? []));
    await fetchLists(lacking.lists);
  });

  const calls = useMemo(() => {
    const repeat = () => repeating.start(() => func__Refresh());

    async function refresh(recreateInterval: boolean) {
      repeating.stop();
      Object.assign(state, { running: true, blocked: false, lastStart: Date.now(), asked: getValidAccountTokens() });
      setRefreshing(true);
      const hasChats = await fetchChats(state.asked);
      const isWhole = (await fetchLists(lists)) && hasChats;
      state.running = false;
      if (!isWhole) state.lastStart = 0;
      setRefreshing(false);
      if (recreateInterval && !state.blocked && !state.closed) repeat();
    }

    function func__Refresh(force = false, recreateInterval = true) {
      if (state.closed) return;
      setWanted(true);
      const mayStart = !state.running || force || state.blocked;
      if (mayStart && utc_isOverXSeconds(state.lastStart, freshFor)) void refresh(recreateInterval);
      else if (state.blocked && recreateInterval) repeat();
    }

    function func__StopAll() {
      repeating.stop();
      state.blocked = true;
      setWanted(false);
    }

    return { func__Refresh, func__StopAll, func__DestroyInterval: repeating.stop };
  }, [repeating, state, fetchChats, fetchLists]);

  /** A record that joins the account right after a refresh would have no place in the inbox until the next one. */
  const fetchNewChats = () => {
    const asked = new Set(state.asked.map(({ token }) => token));
    state.asked = getValidAccountTokens();
    void fetchChats(state.asked.filter(({ token }) => !asked.has(token)));
  };

  return {
    ...{ refreshing, calls, fetchNewChats },
    hasFailed: lacking.lists.length > 0,
    lacksChats: lacking.chats.length > 0,
  };
}
