import { logCrash, logEvent } from '@/core/logging/logging';

/** For services whose callers learn no more than that an operation failed: the failure goes into a crash report. */
export const requestProcessor = (service: string, toAnalytics = false) => {
  return <Result = unknown>(operation = '') => {
    const { promise: requestPromise, resolve: promiseResolve, reject: promiseReject } = pending<Result>();
    const errorLogger = (failure?: unknown): void => {
      promiseReject();
      const source = operation ? `${service}_${operation}` : service;
      logCrash(source, operation)(failure);
      if (toAnalytics) logEvent('error_logging')({ source });
    };
    return { requestPromise, promiseResolve, promiseReject, errorLogger };
  };
};

function pending<Result>() {
  let resolve: (result: Result) => void = () => {};
  let reject: (reason?: unknown) => void = () => {};
  const promise = new Promise<Result>((onResult, onFailure) => {
    resolve = onResult;
    reject = onFailure;
  });
  return { promise, resolve, reject };
}
