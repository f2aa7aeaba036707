import { useEffect } from 'react';

import { afterInteractions } from '@/core/hooks/afterInteractions';

import { subscribeToTopics } from './topics';

/** Lets the phone receive what is sent to everybody with its system and version; draws nothing. */
export function TopicsSubscribe() {
  useEffect(() => afterInteractions(subscribeToTopics), []);
  return null;
}
