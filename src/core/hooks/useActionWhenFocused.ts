import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from './appState';

/**
 * Runs the action whenever the screen gets the focus, and whenever the app returns to the foreground while the screen
 * is focused. A change of the focus doesn't render the component, because this render would delay the screen that is
 * opening.
 */
export function useActionWhenFocused(action: () => unknown): void {
  const navigation = useNavigation();
  const actionRef = useRef(action);
  useLayoutEffect(() => {
    actionRef.current = action;
  });
  // `useFocusEffect` also runs each new callback immediately, so it gets one that never changes.
  const runLatestAction = useCallback(() => void actionRef.current(), []);
  useFocusEffect(runLatestAction);
  useOnForeground(() => {
    if (navigation.isFocused()) runLatestAction();
  });
}
