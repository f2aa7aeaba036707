import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { useTryAgain } from '@/core/reading/useTryAgain';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import type { AppointmentDataValue } from './AppointmentData';
import { dueTasks, runTasks, type Task } from './refreshAll';

/** In milliseconds; what is asked for within this time is one refresh. */
const pause = 1100;

type Outcome = Pick<AppointmentDataValue, 'ready' | 'failure' | 'successTimestamps'>;

/** A quiet one is for what the last refresh has left over. */
type Request = { force: boolean; left?: Task[] };

/** Refreshes when asked and whenever the account has other patient records, but never while those are being fetched. */
export function useRefresh() {
  const { refreshing: isHeldBack, refreshFunc, failure: recordsFailure, isIncomplete } = TokenData.useValue();
  const [request, setRequest] = useState<Request>();
  const [outcome, setOutcome] = useState<Outcome>({ ready: false, successTimestamps: {} });
  const [left, setLeft] = useState<Task[]>([]);
  const [aborted, setAborted] = useState(false);
  const underWay = useRef<'openly' | 'quietly'>(undefined);
  const wasHeldBack = useRef(false);
  const times = useRef(new Map<string, string>());

  useEffect(() => {
    const wait = wasHeldBack.current || request?.left ? 0 : pause;
    wasHeldBack.current = isHeldBack;
    if (!request || isHeldBack) return;
    const abort = new AbortController();
    const run = { signal: abort.signal, isQuiet: !!request.left, times: times.current };
    const timer = setTimeout(async () => {
      underWay.current = request.left ? 'quietly' : 'openly';
      const records = store.getState().Account.details.validTokenObjects;
      const missing = await runTasks(request.left ?? dueTasks(records, run, request.force), run);
      if (run.signal.aborted) return;
      setRequest(undefined);
      setLeft(missing.left);
      setOutcome((former) => ({
        ready: former.ready || !missing.failure,
        failure: missing.failure,
        successTimestamps: Object.fromEntries(times.current),
      }));
    }, wait);
    return () => {
      clearTimeout(timer);
      abort.abort();
      underWay.current = undefined;
    };
  }, [request, isHeldBack]);
  useTryAgain(left.length > 0, () => setRequest((held) => held ?? { force: false, left }));

  const refresh = useCallback((force = false) => {
    if (GetAccessToken() && (force || underWay.current !== 'openly')) setRequest({ force });
  }, []);

  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  // Other records have other appointments.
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
        if (underWay.current) setRequest(undefined);
        underWay.current = undefined;
        // Nobody sees the lists any more; the next screen that shows them asks for what is missing.
        setLeft([]);
      },
      func__UndoAbort: () => setAborted(false),
    }),
    [refresh, refreshFunc],
  );

  const refreshing = isHeldBack || Boolean(request && !request.left);
  return useMemo(() => {
    // An appointment shows only with its doctor and patient.
    const failure = recordsFailure ?? outcome.failure ?? (isIncomplete ? {} : undefined);
    return { ...outcome, refreshing, aborted, failure, ...callbacks };
  }, [outcome, refreshing, aborted, recordsFailure, isIncomplete, callbacks]);
}
