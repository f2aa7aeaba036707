/** What a failed request rejects with: the fields of the answer, or of the failure itself, and three of ours. */
export type RequestFailure = {
  status?: number;
  data?: unknown;
  headers?: unknown;
  message?: string;
  /** The reason of a cancellation, else the client's own text. */
  _message: string;
  _isCancel: boolean;
  /** The address as the caller gave it. */
  _TARGURL: string;
};
