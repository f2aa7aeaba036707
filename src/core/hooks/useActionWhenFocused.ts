import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from './appState';

/**
 * Runs the action whenever the screen comes to the front, and when the app comes back while it is there. The screen
 * isn't drawn again for that: it would hold up the one that covers it.
 */
export function useActionWhenFocused(action: () => unknown): void {
  const navigation = useNavigation();
  const latest = useRef(action);
  useLayoutEffect(() => {
    latest.current = action;
  });
  useFocusEffect(useCallback(() => void latest.current(), []));
  useOnForeground(() => navigation.isFocused() && action());
}
