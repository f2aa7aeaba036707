import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { useRepeating } from '@/core/dataProvider/useRepeating';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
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

function useRefresh() {
  const [refreshing, setRefreshing] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [lacksChats, setLacksChats] = useState(false);
  const repeating = useRepeating();
  const state = useRef({
    running: false,
    blocked: false,
    closed: false,
    lastStart: 0,
    asked: [] as TokenObject[],
    hasAllChats: true,
  }).current;
  useEffect(() => {
    state.closed = false;
    return () => {
      state.closed = true;
    };
  }, [state]);

  const fetchChats = useCallback(
    async (records: TokenObject[]) => {
      if (await getCombinedMessagesBatched(records)) return;
      state.hasAllChats = false;
      // A refresh tells at its end.
      if (state.running) return;
      state.lastStart = 0;
      setLacksChats(true);
    },
    [state],
  );

  const calls = useMemo(() => {
    const repeat = () => repeating.start(() => func__Refresh());

    async function refresh(recreateInterval: boolean) {
      repeating.stop();
      Object.assign(state, { running: true, blocked: false, lastStart: Date.now(), asked: getValidAccountTokens() });
      state.hasAllChats = true;
      setRefreshing(true);
      await fetchChats(state.asked);
      const failures: unknown[] = [];
      const note = (failure: unknown) => failures.push(failure);
      for (const fetch of [getAccountOrders, getAccountBills]) {
        if (GetAccessToken()) await new Promise<void>((resolve) => fetch({ catch: note, finally: resolve }));
      }
      state.running = false;
      // What didn't come isn't fresh: it may be asked for again at once.
      if (failures.length || !state.hasAllChats) state.lastStart = 0;
      setFailed(failures.length > 0);
      setLacksChats(!state.hasAllChats);
      setRefreshing(false);
      if (recreateInterval && !state.blocked && !state.closed) repeat();
    }

    function func__Refresh(force = false, recreateInterval = true) {
      if (state.closed) return;
      const mayStart = !state.running || force || state.blocked;
      if (mayStart && utc_isOverXSeconds(state.lastStart, freshFor)) void refresh(recreateInterval);
      else if (state.blocked && recreateInterval) repeat();
    }

    function func__StopAll() {
      repeating.stop();
      state.blocked = true;
    }

    return { func__Refresh, func__StopAll, func__DestroyInterval: repeating.stop };
  }, [repeating, state, fetchChats]);

  /** A record that joins the account right after a refresh would have no place in the inbox until the next one. */
  const fetchNewChats = () => {
    const asked = new Set(state.asked.map(({ token }) => token));
    state.asked = getValidAccountTokens();
    void fetchChats(state.asked.filter(({ token }) => !asked.has(token)));
  };

  return { refreshing, hasFailed, lacksChats, calls, fetchNewChats };
}
