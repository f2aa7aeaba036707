import { useEffect } from 'react';

import { linkFollower } from '@/core/navigation/references';
import { onLink } from '@/platform/links';

import { takeLink, takeOpeningLink, URLProcessor } from './intake';

/** Leads from links to their screens; draws nothing. */
export function Renderless__DynamicLinks() {
  useEffect(() => {
    linkFollower.current = URLProcessor();
    void takeOpeningLink();
    return onLink(takeLink);
  }, []);
  return null;
}
