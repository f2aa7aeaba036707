import type { HostName } from './hosts.ts';

/** What the next matching call gets instead of, or before, its own answer. */
export type Fault = {
  /** The API where it is missing. */
  host?: HostName;
  /** The beginning of the path, as in "/api/patient/account"; every path where it is missing. */
  path?: string;
  method?: string;
  /** Wait this many milliseconds, then answer. */
  delay?: number;
  /** Answer with this status and body; "drop" cuts the connection. */
  status?: number | 'drop';
  body?: unknown;
  /** How many calls it meets, 1 where it is missing. */
  times?: number;
};

/** A call that came in. */
export type Call = {
  host?: HostName;
  method: string;
  path: string;
  query: string;
  authorization?: string;
  contentType?: string;
};
