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
