import type { RequestFailure } from './RequestFailure';

/** How the caller of a callback service learns the outcome: one of the first two, then the others. */
export type Callbacks<Result = unknown, Failure = RequestFailure> = {
  success?: (result: Result) => void;
  catch?: (failure: Failure) => void;
  any?: () => void;
  finally?: () => void;
};

/** Gives the outcome of `work` to its caller's callbacks. */
export function settle<Result>(work: Promise<Result>, callbacks: Callbacks<Result> = {}): void {
  void work
    .then(callbacks.success, (failure) => {
      if (!failure?._isCancel) callbacks.catch?.(failure);
    })
    .finally(() => {
      callbacks.any?.();
      callbacks.finally?.();
    });
}

type Outcome<Result> = { success: (result: Result) => void; catch: (failure: unknown) => void; finally: () => void };

/**
 * The outcome of a callback service as a promise: `outcomeOf((callbacks) => getDoctor({ doctorTag, ...callbacks }))`.
 * The callbacks hear nothing of a request that was called off; the promise ends all the same.
 */
export const outcomeOf = <Result>(call: (callbacks: Outcome<Result>) => unknown): Promise<Result> =>
  new Promise((success, reject) => call({ success, catch: reject, finally: () => reject({ _isCancel: true }) }));
