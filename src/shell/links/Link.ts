import type { QueuedRoute } from '@/core/navigation/queueEntry';

export type Link = {
  address: string;
  /** What its query gives to each key. */
  values: Record<string, string>;
};

/** Opens a link's screen, unless something else was pressed since. */
export type OpenScreen = (entry: QueuedRoute) => Promise<void>;
