import { useEffect } from 'react';

import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';

import { subscribeToTopics } from './topics';

/** Subscribes the phone to the push topics for its system and app version. Renders nothing. */
export function TopicsSubscribe() {
  useEffect(() => runAfterInteractions(subscribeToTopics), []);
  return null;
}
