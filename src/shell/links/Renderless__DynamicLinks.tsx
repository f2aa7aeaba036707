import { useEffect } from 'react';

import { SetupDynamicLinksChecker } from './receiveLinks';

/** Opens the screens of links. Renders nothing. */
export function Renderless__DynamicLinks() {
  useEffect(SetupDynamicLinksChecker, []);
  return null;
}
