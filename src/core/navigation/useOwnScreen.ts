import { useRoute } from '@react-navigation/native';
import { useMemo } from 'react';

import { dispatchFrom } from './dispatchFrom';
import type { RouteArgs } from './Route';
import { StackActions } from './StackActions';

/**
 * For what a screen does after a wait: replaces or closes itself, also under a call or whatever else has opened over
 * it meanwhile. Nothing happens once it is gone.
 */
export function useOwnScreen() {
  const { key } = useRoute();
  return useMemo(
    () => ({
      replace: (...route: RouteArgs) => dispatchFrom({ key }, StackActions.replace(...route)),
      close: () => dispatchFrom({ key }, StackActions.pop()),
    }),
    [key],
  );
}
