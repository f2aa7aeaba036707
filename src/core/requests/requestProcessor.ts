import { logCrash, logEvent } from '@/core/logging/logging';

/**
 * Creates the promises of one service's operations. `errorLogger` rejects the promise and sends a crash report, and
 * with `toAnalytics` also an analytics event. New services use `withCrashReport` instead.
 */
export const requestProcessor = (service: string, toAnalytics = false) => {
  return <Result = unknown>(operation = '') => {
    const { promise: requestPromise, resolve: promiseResolve, reject: promiseReject } = createDeferred<Result>();
    const errorLogger = (failure?: unknown): void => {
      promiseReject(failure);
      const source = operation ? `${service}_${operation}` : service;
      logCrash(source, operation)(failure);
      if (toAnalytics) logEvent('error_logging')({ source });
    };
    return { requestPromise, promiseResolve, promiseReject, errorLogger };
  };
};

/**
 * Like `requestProcessor`, but for an operation that returns a promise: `run('getBasket', () => _get(…))`. A thrown
 * error also rejects.
 */
export const createOperationRunner =
  (service: string, toAnalytics = false) =>
  <Result>(operation: string, task: () => Promise<Result>): Promise<Result> => {
    const { requestPromise, promiseResolve, errorLogger } = requestProcessor(service, toAnalytics)<Result>(operation);
    const runTask = async () => task();
    runTask().then(promiseResolve, errorLogger);
    return requestPromise;
  };

/** Creates a promise together with the functions that settle it. */
function createDeferred<Result>() {
  let resolve: (result: Result) => void = () => {};
  let reject: (reason?: unknown) => void = () => {};
  const promise = new Promise<Result>((resolvePromise, rejectPromise) => {
    resolve = resolvePromise;
    reject = rejectPromise;
  });
  return { promise, resolve, reject };
}
