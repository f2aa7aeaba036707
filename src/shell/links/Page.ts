import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { TabScreenNames, tabsFlowName } from '@/core/screenNames';

import type { Link } from './Link';
import type { LinkQuery } from './query';

export type PageLink = Link & {
  /** The path, part by part. */
  segments: string[];
  query: LinkQuery;
};

/**
 * A site's pages by the beginning of their path: the longest that fits counts, and what follows it makes no difference.
 * "" is the site itself, "*" any other page. Anybody can write a link: of its query a screen gets only what the page
 * hands on here.
 */
export type Pages = Record<string, (link: PageLink) => QueuedRoute | undefined>;

export const tab = (name: Exclude<keyof typeof TabScreenNames, 'Records' | 'Files'>): QueuedRoute => ({
  name: tabsFlowName,
  params: { screen: TabScreenNames[name] },
});
