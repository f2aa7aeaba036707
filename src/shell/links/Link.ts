import type { QueuedRoute } from '@/core/navigation/queuedRoute';

export type Link = {
  url: string;
  /** The first value of each query parameter. */
  query: Record<string, string>;
};

/** Opens a link's screen, unless the patient has pressed another link or notification. */
export type OpenScreen = (route: QueuedRoute) => Promise<void>;
