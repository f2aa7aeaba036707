import type { QueuedRoute } from '@/core/navigation/queuedRoute';

export type Link = {
  url: string;
  /** The first value of each query parameter. */
  query: Record<string, string>;
};

/** Opens the screen of a pressed link, unless the patient has pressed another link or notification since then. */
export type OpenScreen = (route: QueuedRoute) => Promise<void>;
