import type { RequestFailure } from './RequestFailure';

type Handlers = { logging?: (failure: RequestFailure) => unknown; action?: (failure: RequestFailure) => unknown };

/** Handles a request's failure; one that was replaced or aborted is no failure. @unused */
export const cancelWrapper =
  ({ logging, action }: Handlers) =>
  (failure: RequestFailure): void => {
    if (failure?._isCancel) return;
    logging?.(failure);
    action?.(failure);
  };
