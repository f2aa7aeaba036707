import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import type { AppointmentDataValue } from './AppointmentData';
import { refreshAll } from './refreshAll';

/** In milliseconds; what is asked for within this time is one refresh. */
const pause = 1100;

type Outcome = Pick<AppointmentDataValue, 'ready' | 'failure' | 'successTimestamps'>;

/** Refreshes when asked and whenever the account has other patient records, but never while those are being fetched. */
export function useRefresh() {
  const { refreshing: isHeldBack, refreshFunc, failure: recordsFailure, isIncomplete } = TokenData.useValue();
  const [request, setRequest] = useState<{ force: boolean }>();
  const [outcome, setOutcome] = useState<Outcome>({ ready: false, successTimestamps: {} });
  const [aborted, setAborted] = useState(false);
  const isUnderWay = useRef(false);
  const wasHeldBack = useRef(false);
  const times = useRef(new Map<string, string>());

  useEffect(() => {
    const wait = wasHeldBack.current ? 0 : pause;
    wasHeldBack.current = isHeldBack;
    if (!request || isHeldBack) return;
    const run = new AbortController();
    const timer = setTimeout(async () => {
      isUnderWay.current = true;
      const records = store.getState().Account.details.validTokenObjects;
      const missing = await refreshAll(records, { ...request, signal: run.signal, times: times.current });
      if (run.signal.aborted) return;
      setRequest(undefined);
      setOutcome((former) => ({
        ready: former.ready || !missing,
        failure: missing,
        successTimestamps: Object.fromEntries(times.current),
      }));
    }, wait);
    return () => {
      clearTimeout(timer);
      run.abort();
      isUnderWay.current = false;
    };
  }, [request, isHeldBack]);

  const refresh = useCallback((force = false) => {
    if (GetAccessToken() && (force || !isUnderWay.current)) setRequest({ force });
  }, []);

  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other records have other appointments
  useEffect(() => refresh(true), [records, refresh]);

  const callbacks = useMemo(
    () => ({
      func__Refresh: refresh,
      func__ManualRefresh: () => {
        refreshFunc();
        refresh();
      },
      func__CreateData: (then?: (force: true) => void) => {
        setOutcome((former) => ({ ...former, ready: true }));
        then?.(true);
      },
      func__StopAll: EMPTY_VALUES.emptyFunction,
      func__Abort: () => {
        setAborted(true);
        if (isUnderWay.current) setRequest(undefined);
        isUnderWay.current = false;
      },
      func__UndoAbort: () => setAborted(false),
    }),
    [refresh, refreshFunc],
  );

  const refreshing = isHeldBack || Boolean(request);
  return useMemo(() => {
    // An appointment shows only with its doctor and patient.
    const failure = recordsFailure ?? outcome.failure ?? (isIncomplete ? {} : undefined);
    return { ...outcome, refreshing, aborted, failure, ...callbacks };
  }, [outcome, refreshing, aborted, recordsFailure, isIncomplete, callbacks]);
}
