import { useEffect } from 'react';

import { SetupDynamicLinksChecker } from './intake';

/** Leads from links to their screens; draws nothing. */
export function Renderless__DynamicLinks() {
  useEffect(SetupDynamicLinksChecker, []);
  return null;
}
