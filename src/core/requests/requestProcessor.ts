import { logCrash, logEvent } from '@/core/logging/logging';

/**
 * Creates promises for the operations of a service:
 *
 * `const createOperation = requestProcessor('BasketService');`
 * `const { requestPromise, promiseResolve, errorLogger } = createOperation('addItem');`
 *
 * `errorLogger` rejects the promise, and sends a crash report. With `toAnalytics`, it also sends an analytics event.
 *
 * New services use `withCrashReport` instead.
 */
export const requestProcessor = (service: string, toAnalytics = false) => {
  return function createOperation<Result = unknown>(operation = '') {
    const { promise: requestPromise, resolve: promiseResolve, reject: promiseReject } = createDeferred<Result>();
    const rejectAndReport = (failure?: unknown): void => {
      promiseReject(failure);
      const operationTag = operation ? `${service}_${operation}` : service;
      logCrash(operationTag, operation)(failure);
      if (toAnalytics) logEvent('error_logging')({ source: operationTag });
    };
    return { requestPromise, promiseResolve, promiseReject, errorLogger: rejectAndReport };
  };
};

/**
 * Creates a function that runs the requests of a service and reports their errors:
 *
 * `const withErrorReport = createOperationRunner('BasketService');`
 * `const response = await withErrorReport('getBasket', () => _get(…));`
 */
export const createOperationRunner =
  (service: string, toAnalytics = false) =>
  <Result>(operation: string, task: () => Promise<Result>): Promise<Result> => {
    const {
      requestPromise,
      promiseResolve,
      errorLogger: rejectAndReport,
    } = requestProcessor(service, toAnalytics)<Result>(operation);
    // An `async` function also rejects if `task` throws before it returns a promise.
    const runTask = async () => task();
    runTask().then(promiseResolve, rejectAndReport);
    return requestPromise;
  };

function createDeferred<Result>() {
  let resolve: (result: Result) => void = () => {};
  let reject: (reason?: unknown) => void = () => {};
  const promise = new Promise<Result>((resolvePromise, rejectPromise) => {
    resolve = resolvePromise;
    reject = rejectPromise;
  });
  return { promise, resolve, reject };
}
