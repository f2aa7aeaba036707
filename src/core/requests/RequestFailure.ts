import type { SentRequest } from './SentRequest';

/** What a failed request rejects with: the fields of the answer, if there was one, and of the failure itself. */
export type RequestFailure = {
  status?: number;
  data?: unknown;
  headers?: Record<string, string>;
  message?: string;
  config?: SentRequest;
  /** The reason of a cancellation or time-out, else the client's own text. */
  _message: string;
  /** Replaced by a newer request or aborted: nobody is told. A time-out is no cancellation. */
  _isCancel: boolean;
  /** The address as the caller gave it. */
  _TARGURL: string;
};
