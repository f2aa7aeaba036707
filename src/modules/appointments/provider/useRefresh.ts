import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { useRetry } from '@/core/reading/useRetry';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import type { AppointmentDataValue } from './AppointmentData';
import { type FetchTask, getStaleTasks, runTasks } from './refreshAll';

/** In milliseconds. */
const refreshDebounce = 1100;

type RefreshResult = Pick<AppointmentDataValue, 'ready' | 'failure' | 'successTimestamps'>;

type RefreshRequest = {
  force: boolean;
  /** Only for background refreshes: the failed tasks of the last refresh. */
  retryTasks?: FetchTask[];
};

/**
 * Refreshes the appointments on request, and when the account's patient records change. Waits while the patient records
 * are being refreshed. Failed tasks are retried in the background.
 */
export function useRefresh() {
  const tokenData = TokenData.useValue();
  const { refreshing: areRecordsRefreshing, refreshFunc: refreshRecords } = tokenData;
  const [request, setRequest] = useState<RefreshRequest>();
  const [result, setResult] = useState<RefreshResult>({ ready: false, successTimestamps: {} });
  const [retryableTasks, setRetryableTasks] = useState<FetchTask[]>([]);
  const [aborted, setAborted] = useState(false);
  const runningRefresh = useRef<'foreground' | 'background'>(undefined);
  const wereRecordsRefreshing = useRef(false);
  const successTimes = useRef(new Map<string, string>());

  useEffect(() => {
    const isBackground = !!request?.retryTasks;
    const delay = wereRecordsRefreshing.current || isBackground ? 0 : refreshDebounce;
    wereRecordsRefreshing.current = areRecordsRefreshing;
    if (!request || areRecordsRefreshing) return;

    const abortController = new AbortController();
    const { signal } = abortController;
    const refresh = async () => {
      runningRefresh.current = isBackground ? 'background' : 'foreground';
      const records = store.getState().Account.details.validTokenObjects;
      const tasks = request.retryTasks ?? getStaleTasks(records, successTimes.current, { force: request.force });
      const outcome = await runTasks(tasks, { signal, isBackground, successTimes: successTimes.current });
      if (signal.aborted) return;
      setRequest(undefined);
      setRetryableTasks(outcome.retryableTasks);
      setResult((previous) => ({
        ready: previous.ready || !outcome.failure,
        failure: outcome.failure,
        successTimestamps: Object.fromEntries(successTimes.current),
      }));
    };
    const timer = setTimeout(refresh, delay);
    return () => {
      clearTimeout(timer);
      abortController.abort();
      runningRefresh.current = undefined;
    };
  }, [request, areRecordsRefreshing]);

  useRetry(retryableTasks.length > 0, () =>
    setRequest((pending) => pending ?? { force: false, retryTasks: retryableTasks }),
  );

  const requestRefresh = useCallback((force = false) => {
    const isAlreadyRunning = runningRefresh.current === 'foreground';
    if (GetAccessToken() && (force || !isAlreadyRunning)) setRequest({ force });
  }, []);

  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  useEffect(() => requestRefresh(true), [records, requestRefresh]);

  const callbacks = useMemo(
    () => ({
      func__Refresh: requestRefresh,
      func__ManualRefresh: () => {
        refreshRecords();
        requestRefresh();
      },
      func__CreateData: (callback?: (force: true) => void) => {
        setResult((previous) => ({ ...previous, ready: true }));
        callback?.(true);
      },
      func__StopAll: EMPTY_VALUES.emptyFunction,
      func__Abort: () => {
        setAborted(true);
        if (runningRefresh.current) setRequest(undefined);
        runningRefresh.current = undefined;
        // No screen shows the appointments now. The next one that does fetches the missing data.
        setRetryableTasks([]);
      },
      func__UndoAbort: () => setAborted(false),
    }),
    [requestRefresh, refreshRecords],
  );

  const refreshing = areRecordsRefreshing || Boolean(request && !request.retryTasks);
  const { failure: recordsFailure, isIncomplete: areRecordsIncomplete } = tokenData;
  return useMemo(() => {
    // Appointments are hidden while their patient record is missing, so a failure there counts as well.
    const failure = recordsFailure ?? result.failure ?? (areRecordsIncomplete ? {} : undefined);
    return { ...result, refreshing, aborted, failure, ...callbacks };
  }, [result, refreshing, aborted, recordsFailure, areRecordsIncomplete, callbacks]);
}
