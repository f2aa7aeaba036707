import { useEffect } from 'react';

import { subscribeToTopics } from './topics';

/** Lets the phone receive what is sent to everybody with its system and version; draws nothing. */
export function TopicsSubscribe() {
  useEffect(() => {
    void subscribeToTopics();
  }, []);
  return null;
}
