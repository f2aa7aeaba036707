import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { useRetry } from '@/core/reading/useRetry';
import { GetAccessToken } from '@/core/requests/account';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import type { AppointmentDataValue } from './AppointmentData';
import { type FetchTask, getStaleTasks, runTasks, unknownFailure } from './refreshTasks';

/** A refresh starts after this time, so that several calls of `func__Refresh` in a row only start one refresh. */
const refreshDebounceMs = 1100;

type RefreshResult = Pick<AppointmentDataValue, 'ready' | 'failure' | 'successTimestamps'>;

type Refresh = {
  /** Whether to fetch all data, not only stale data. */
  force: boolean;
  /** Only for background refreshes: the tasks that failed in the previous refresh. */
  retryTasks?: FetchTask[];
};

/**
 * Refreshes the appointments when a screen requests a refresh, and when the account's patient records change. Waits
 * while the patient records are being refreshed. Repeats failed tasks in the background.
 */
export function useRefresh() {
  const tokenData = TokenData.useValue();
  const { refreshing: areRecordsRefreshing, refreshFunc: refreshRecords } = tokenData;
  /** The refresh that is running or will start soon. */
  const [currentRefresh, setCurrentRefresh] = useState<Refresh>();
  const [result, setResult] = useState<RefreshResult>({ ready: false, successTimestamps: {} });
  const [retryableTasks, setRetryableTasks] = useState<FetchTask[]>([]);
  const [aborted, setAborted] = useState(false);
  const runningRefreshRef = useRef<'foreground' | 'background'>(undefined);
  const wereRecordsRefreshingRef = useRef(false);
  const successTimesRef = useRef(new Map<string, string>());

  useEffect(() => {
    const isBackground = !!currentRefresh?.retryTasks;
    // Don't delay a refresh that has already waited for the patient records.
    const shouldStartNow = wereRecordsRefreshingRef.current || isBackground;
    wereRecordsRefreshingRef.current = areRecordsRefreshing;
    if (!currentRefresh || areRecordsRefreshing) return;

    const abortController = new AbortController();
    const { signal } = abortController;
    const successTimes = successTimesRef.current;
    const refresh = async () => {
      runningRefreshRef.current = isBackground ? 'background' : 'foreground';
      const { validTokenObjects: patientRecords } = store.getState().Account.details;
      const { force, retryTasks } = currentRefresh;
      const tasks = retryTasks ?? getStaleTasks(patientRecords, successTimes, { force });
      const outcome = await runTasks(tasks, { signal, isBackground, successTimes });
      if (signal.aborted) return;
      setCurrentRefresh(undefined);
      setRetryableTasks(outcome.retryableTasks);
      setResult((previousResult) => ({
        ready: previousResult.ready || !outcome.failure,
        failure: outcome.failure,
        successTimestamps: Object.fromEntries(successTimes),
      }));
    };
    const timer = setTimeout(refresh, shouldStartNow ? 0 : refreshDebounceMs);
    return () => {
      clearTimeout(timer);
      abortController.abort();
      runningRefreshRef.current = undefined;
    };
  }, [currentRefresh, areRecordsRefreshing]);

  const startBackgroundRefresh = () => {
    const backgroundRefresh = { force: false, retryTasks: retryableTasks };
    setCurrentRefresh((runningRefresh) => runningRefresh ?? backgroundRefresh);
  };
  useRetry(retryableTasks.length > 0, startBackgroundRefresh);

  const requestRefresh = useCallback((force = false) => {
    const isAlreadyRunning = runningRefreshRef.current === 'foreground';
    const isNeeded = force || !isAlreadyRunning;
    const isSignedIn = !!GetAccessToken();
    // The new state aborts the previous refresh and starts another one.
    if (isNeeded && isSignedIn) setCurrentRefresh({ force });
  }, []);

  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  useEffect(() => {
    const force = true;
    requestRefresh(force);
  }, [patientRecords, requestRefresh]);

  const callbacks = useMemo(
    () => ({
      func__Refresh: requestRefresh,
      func__ManualRefresh: () => {
        refreshRecords();
        requestRefresh();
      },
      func__CreateData: (callback?: (force: true) => void) => {
        setResult((previousResult) => ({ ...previousResult, ready: true }));
        callback?.(true);
      },
      func__StopAll: EMPTY_VALUES.emptyFunction,
      func__Abort: () => {
        setAborted(true);
        const isRefreshRunning = Boolean(runningRefreshRef.current);
        if (isRefreshRunning) setCurrentRefresh(undefined);
        runningRefreshRef.current = undefined;
        // No screen shows appointments any more, so stop the retries.
        setRetryableTasks([]);
      },
      func__UndoAbort: () => setAborted(false),
    }),
    [requestRefresh, refreshRecords],
  );

  const isForegroundRefresh = !!currentRefresh && !currentRefresh.retryTasks;
  const refreshing = areRecordsRefreshing || isForegroundRefresh;
  const { failure: recordsFailure, isIncomplete: areRecordsIncomplete } = tokenData;
  return useMemo(() => {
    // The appointments of a missing patient record are hidden, so a failure to load the record counts as a failure of
    // the refresh.
    const missingRecordFailure = areRecordsIncomplete ? unknownFailure : undefined;
    const failure = recordsFailure ?? result.failure ?? missingRecordFailure;
    return { ...result, refreshing, aborted, failure, ...callbacks };
  }, [result, refreshing, aborted, recordsFailure, areRecordsIncomplete, callbacks]);
}
