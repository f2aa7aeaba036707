import type { QueuedRoute } from '@/core/navigation/queuedRoute';

export type Link = {
  url: string;
  /** The first value of each query parameter. */
  query: Record<string, string>;
};

/** Queues the route to a link's screen, unless the patient has pressed another link or notification in the meantime. */
export type OpenScreen = (route: QueuedRoute) => Promise<void>;
