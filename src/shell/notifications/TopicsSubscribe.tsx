import { useEffect } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';

import { subscribeToTopics } from './topics';

/** Lets the phone receive what is sent to everybody with its system and version; draws nothing. */
export function TopicsSubscribe() {
  useEffect(() => runAfterInteractions(subscribeToTopics), []);
  return null;
}
