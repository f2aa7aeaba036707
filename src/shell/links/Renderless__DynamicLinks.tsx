import { useEffect } from 'react';

import { onLink } from '@/platform/links';

import { takeLink, takeOpeningLink } from './intake';

/** Leads from links to their screens; draws nothing. */
export function Renderless__DynamicLinks() {
  useEffect(() => {
    void takeOpeningLink();
    return onLink(takeLink);
  }, []);
  return null;
}
