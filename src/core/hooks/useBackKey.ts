import { useEffect, useEffectEvent } from 'react';

import { onBackKey } from '@/platform/backKey';

import { useInFront } from './useInFront';

/**
 * Gives the back key (Escape in a browser) to the component while its screen is in front.
 * The handler returns true when it has used the key, else the key goes on to whoever asked for it before.
 */
export function useBackKey(handler: () => boolean, wanted = true): void {
  const press = useEffectEvent(handler);
  const listening = useInFront() && wanted;
  useEffect(() => (listening ? onBackKey(() => press()) : undefined), [listening]);
}
