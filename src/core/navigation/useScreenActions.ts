import { useRoute } from '@react-navigation/native';
import { useMemo } from 'react';

import { dispatchFromRoute } from './dispatchFromRoute';
import type { RouteArgs } from './Route';
import { StackActions } from './StackActions';

/**
 * Returns functions with which a screen replaces or closes itself after an async task. The functions work even if an
 * incoming call covers the screen by then, and do nothing if the screen is no longer open.
 */
export function useScreenActions() {
  const { key } = useRoute();
  return useMemo(
    () => ({
      replace: (...route: RouteArgs) => dispatchFromRoute({ key }, StackActions.replace(...route)),
      close: () => dispatchFromRoute({ key }, StackActions.pop()),
    }),
    [key],
  );
}
