import type { AxiosResponse } from 'axios';

import { ABORT_MESSAGES } from './constants';

type TextResponse = AxiosResponse<string>;

/** The error of a request that the app itself has aborted. */
export class AbortedRequest extends Error {
  readonly isTimeout: boolean;

  constructor(reason: string, { isTimeout = false } = {}) {
    super(reason);
    this.isTimeout = isTimeout;
  }
}

const pendingRequests = new Set<PendingRequest>();

/** A request in flight. Requests with the same key are duplicates. */
export class PendingRequest {
  /** Resolves with the response to this request, or to a duplicate that has replaced it. */
  readonly outcome: Promise<TextResponse>;
  private resolve: (response: TextResponse) => void = () => {};
  private reject: (error: unknown) => void = () => {};
  private readonly abortController = new AbortController();
  private readonly key: string;
  private timeout?: ReturnType<typeof setTimeout>;

  constructor(key: string, send: (signal: AbortSignal) => Promise<TextResponse>) {
    this.key = key;
    this.outcome = new Promise((resolve, reject) => {
      this.resolve = resolve;
      this.reject = reject;
    });
    pendingRequests.add(this);
    this.onSettled(() => pendingRequests.delete(this));

    const { signal } = this.abortController;
    send(signal).then(this.resolve, (error) => {
      // Ignore the error that is caused by aborting the request: `abort` and `adoptOutcomeOf` decide the outcome.
      if (!signal.aborted) this.reject(error);
    });
  }

  static isAnyPending = () => pendingRequests.size > 0;

  static abortAll(): void {
    for (const request of pendingRequests) request.abort(new AbortedRequest(ABORT_MESSAGES.FORCE_ABORT));
  }

  abortAfter(seconds: number): void {
    const handleTimeout = () => {
      this.abort(new AbortedRequest(ABORT_MESSAGES.APP_ERROR_TIMEOUT_ABORTED, { isTimeout: true }));
    };
    this.timeout = setTimeout(handleTimeout, seconds * 1000);
    this.onSettled(() => clearTimeout(this.timeout));
  }

  /**
   * Aborts older requests with the same key. With `shareOutcome`, their callers get the outcome of this request.
   * Otherwise, the older requests reject with an `AbortedRequest`, for which the patient sees no error.
   */
  replaceOlderDuplicates({ shareOutcome }: { shareOutcome: boolean }): void {
    const duplicates = [...pendingRequests].filter((request) => request !== this && request.key === this.key);
    for (const duplicate of duplicates) {
      if (shareOutcome) duplicate.adoptOutcomeOf(this);
      else duplicate.abort(new AbortedRequest('canceled'));
    }
  }

  private abort(error: AbortedRequest): void {
    this.reject(error);
    this.abortController.abort();
  }

  private adoptOutcomeOf(newerRequest: PendingRequest): void {
    // From now on, only the timeout of the newer request counts.
    clearTimeout(this.timeout);
    newerRequest.outcome.then(this.resolve, this.reject);
    this.abortController.abort();
  }

  private onSettled(task: () => void): void {
    this.outcome.then(task, task);
  }
}
