import { logCrash, logEvent } from '@/core/logging/logging';

/** For one service: a failed operation goes into a crash report, and its reason on to the caller. */
export const requestProcessor = (service: string, toAnalytics = false) => {
  return <Result = unknown>(operation = '') => {
    const { promise: requestPromise, resolve: promiseResolve, reject: promiseReject } = pending<Result>();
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
 * The same for work that is a promise already: `run('getBasket', () => _get(…))`. Work that throws has failed too. A new
 * service uses `withCrashReport`.
 */
export const createOperationRunner =
  (service: string, toAnalytics = false) =>
  <Result>(operation: string, work: () => Promise<Result>): Promise<Result> => {
    const { requestPromise, promiseResolve, errorLogger } = requestProcessor(service, toAnalytics)<Result>(operation);
    (async () => work())().then(promiseResolve, errorLogger);
    return requestPromise;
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
