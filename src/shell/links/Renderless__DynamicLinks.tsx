import { useEffect } from 'react';

import { SetupDynamicLinksChecker } from './receiveLinks';

/** Opens the screen to which a pressed link leads. Renders nothing. */
export function Renderless__DynamicLinks() {
  useEffect(SetupDynamicLinksChecker, []);
  return null;
}
