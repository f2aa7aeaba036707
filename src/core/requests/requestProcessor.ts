import { logCrash, logEvent } from '@/core/logging/logging';

/**
 * Returns a function that creates a promise for an operation of the service, together with functions that settle this
 * promise. One of them is `errorLogger`. It also sends a crash report, and with `toAnalytics` an analytics event.
 *
 * New services use `withCrashReport` instead.
 */
export const requestProcessor = (service: string, toAnalytics = false) => {
  return <Result = unknown>(operation = '') => {
    const { promise: requestPromise, resolve: promiseResolve, reject: promiseReject } = createDeferred<Result>();
    const errorLogger = (failure?: unknown): void => {
      promiseReject(failure);
      const operationTag = operation ? `${service}_${operation}` : service;
      logCrash(operationTag, operation)(failure);
      if (toAnalytics) logEvent('error_logging')({ source: operationTag });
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
