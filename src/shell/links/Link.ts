import type { Entry } from '@/core/navigation/queueEntry';

export type Link = {
  address: string;
  /** What its query gives to each key. */
  values: Record<string, string>;
  /** Opens the link's screen, unless something else was pressed since. */
  open: (entry: Entry) => Promise<void>;
};
