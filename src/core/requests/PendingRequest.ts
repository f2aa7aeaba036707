import type { AxiosResponse } from 'axios';

import { ABORT_MESSAGES } from './constants';

type Answer = AxiosResponse<string>;

/** The app itself ended the request. */
export class AbortedRequest extends Error {
  readonly silent: boolean;

  constructor(reason: string, silent: boolean) {
    super(reason);
    this.silent = silent;
  }
}

const inTheAir = new Set<PendingRequest>();

/** A request on its way. Whoever waits for it gets an answer, or a cause why there is none. */
export class PendingRequest {
  readonly outcome: Promise<Answer>;
  private resolve: (answer: Answer) => void = () => {};
  private reject: (cause: unknown) => void = () => {};
  private readonly wire = new AbortController();
  private readonly key: string;
  private limit?: ReturnType<typeof setTimeout>;

  constructor(key: string, send: (signal: AbortSignal) => Promise<Answer>) {
    this.key = key;
    this.outcome = new Promise((resolve, reject) => {
      this.resolve = resolve;
      this.reject = reject;
    });
    inTheAir.add(this);
    this.whenOver(() => inTheAir.delete(this));
    // Once off the wire, what happens there says nothing about this request.
    send(this.wire.signal).then(this.resolve, (cause) => this.wire.signal.aborted || this.reject(cause));
  }

  static isAnyPending = () => inTheAir.size > 0;

  static abortAll(): void {
    for (const flight of inTheAir) flight.end(new AbortedRequest(ABORT_MESSAGES.FORCE_ABORT, true));
  }

  abortAfter(seconds: number): void {
    const timeOut = () => this.end(new AbortedRequest(ABORT_MESSAGES.APP_ERROR_TIMEOUT_ABORTED, false));
    this.limit = setTimeout(timeOut, seconds * 1000);
    this.whenOver(() => clearTimeout(this.limit));
  }

  /** Takes the older requests under the same key off the wire. Where they share, they get this one's outcome. */
  replaceOlder(share: boolean): void {
    const older = [...inTheAir].filter((flight) => flight !== this && flight.key === this.key);
    for (const flight of older) {
      if (share) flight.follow(this);
      else flight.end(new AbortedRequest('canceled', true));
    }
  }

  private end(cause: AbortedRequest): void {
    this.reject(cause);
    this.wire.abort();
  }

  private follow(newer: PendingRequest): void {
    // From now on only the newer one's time counts.
    clearTimeout(this.limit);
    newer.outcome.then(this.resolve, this.reject);
    this.wire.abort();
  }

  private whenOver(step: () => void): void {
    this.outcome.then(step, step);
  }
}
