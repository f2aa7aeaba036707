import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useEvery } from '@/core/hooks/timers';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { GetAccessToken } from '@/core/requests/account';
import { isWorthAsking } from '@/core/requests/checkInternet';
import { mayStillCome } from '@/core/requests/persist';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';

/** In milliseconds, from the end of one refresh to the next. */
const period = 50_000;
/** In seconds. What came in less long ago isn't asked for again. */
const freshFor = 30;

/** The parts that didn't come, with the reason where it is known. */
export type Missing = Map<string, unknown>;

/** What the provider gives to screens, besides its data. */
export type PartsValue = {
  /** Whether everything was asked for once, or the stored is taken for all there is. */
  ready: boolean;
  refreshing: boolean;
  /** Whether a part of it didn't come; an empty list then means nothing. */
  hasFailed: boolean;
  /** Takes what the store holds for all there is, without a fetch, and goes on. */
  func__CreateData(then?: (force: true) => void): void;
  /** Both end what a refresh has begun, once the screen that wanted it is hidden. */
  func__DestroyInterval(): void;
  func__StopAll(): void;
};

export const withoutParts = {
  ready: false,
  refreshing: false,
  hasFailed: false,
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

type Source = {
  /** Names all that there is to read at the moment. */
  parts: () => string[];
  /** Reads some of it into the store; `anew` also where it is known. Never rejects. */
  read: (parts: string[], anew: boolean) => Promise<Missing>;
  /** Whether a newer question takes the place of one on its way. Without it that isn't asked for again, not even anew. */
  replacesOlder?: boolean;
  /** Whether other patient records are a reason to read. */
  followsRecords?: boolean;
};

/**
 * What a provider reads in several parts, for as long as a screen wants them: from a `refresh` on until `func__StopAll`.
 * What didn't come is quietly asked for again. The source has to stay the same object.
 */
export function useParts(source: Source) {
  const [ready, setReady] = useState(false);
  const [refreshing, setRefreshing] = useState(false);
  const [missing, setMissing] = useState<Missing>(new Map());
  const [wanted, setWanted] = useState<'once' | 'repeatedly'>();

  const { ask, askOpenly, times, calls } = useMemo(() => {
    /** When each part came. */
    const times = new Map<string, number>();
    const onTheWay = new Set<string>();

    /** Asks for what isn't fresh, or for all `anew`. */
    async function ask(parts = source.parts(), anew = false) {
      const isDue = (part: string) => anew || utc_isOverXSeconds(times.get(part), freshFor);
      const isFree = (part: string) => !onTheWay.has(part) || (anew && source.replacesOlder);
      const asked = parts.filter((part) => isDue(part) && isFree(part));
      if (!asked.length || !GetAccessToken()) return;
      for (const part of asked) onTheWay.add(part);
      const failed: Missing = (await isWorthAsking(asked))
        ? await source.read(asked, anew)
        : new Map(asked.map((part) => [part, undefined]));
      for (const part of asked) {
        onTheWay.delete(part);
        times.set(part, failed.has(part) ? 0 : Date.now());
      }
      setMissing((last) => {
        const others = [...last].filter(([part]) => !asked.includes(part));
        return new Map([...others, ...failed]);
      });
      if (onTheWay.size) return;
      setRefreshing(false);
      setReady(true);
    }
    function askOpenly(anew?: boolean) {
      void ask(undefined, anew);
      if (onTheWay.size) setRefreshing(true);
    }
    const stop = () => setWanted(undefined);
    const calls = {
      /** Asks for what isn't fresh, or for all `anew`, and can go on every 50 seconds. */
      refresh({ anew = false, repeats = false } = {}) {
        setWanted((last) => (repeats ? 'repeatedly' : (last ?? 'once')));
        askOpenly(anew);
      },
      func__CreateData(then?: (force: true) => void) {
        setReady(true);
        then?.(true);
      },
      func__DestroyInterval: stop,
      func__StopAll: stop,
    };
    return { ask, askOpenly, times, calls };
  }, [source]);

  const left = [...missing].filter(([, reason]) => mayStillCome(reason)).map(([part]) => part);
  useTryAgain(!!wanted && left.length > 0, () => ask(left));
  useEvery(period, () => (left.length ? ask() : askOpenly()), wanted === 'repeatedly' && !refreshing);

  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const onOtherRecords = useEffectEvent(() => {
    if (!ready || !source.followsRecords) return;
    const parts = source.parts();
    // One that comes back isn't fresh.
    for (const part of times.keys()) if (!parts.includes(part)) times.delete(part);
    askOpenly();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for every new list
  useEffect(() => void onOtherRecords(), [records]);

  return {
    list: useMemo(
      () => ({ ready, refreshing, hasFailed: missing.size > 0, missing, ...calls }),
      [ready, refreshing, missing, calls],
    ),
    /** For after a cut: what was sent meanwhile hasn't come. */
    catchUp() {
      if (!wanted) return;
      times.clear();
      void ask();
    },
  };
}
