/** A request as it went out, without its credential: what a crash report may tell of it. */
export type SentRequest = {
  method: string;
  /** The address as the caller gave it. */
  url: string;
  baseURL: string;
  headers: Record<string, string>;
  data?: unknown;
  /** The word before the credential ("Access", "Token"), whose it was and until when it ran. */
  finAuth: string;
  accountId: string;
  tokenExpiry: number;
};
