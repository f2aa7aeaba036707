import type { RequestFailure } from './RequestFailure';

type FailureHandlers = {
  logging?: (failure: RequestFailure) => unknown;
  action?: (failure: RequestFailure) => unknown;
};

/** Creates a `catch` handler that ignores requests that the app has cancelled. @unused */
export const cancelWrapper =
  ({ logging, action }: FailureHandlers) =>
  (failure: RequestFailure): void => {
    if (failure?._isCancel) return;
    logging?.(failure);
    action?.(failure);
  };
