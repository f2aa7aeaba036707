import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from './appState';

/**
 * Runs the action whenever the screen gets the focus, and whenever the app returns to the foreground while the screen
 * is focused. Focus changes don't render the component, because that would delay the screen that is opening.
 */
export function useActionWhenFocused(action: () => unknown): void {
  const navigation = useNavigation();
  const actionRef = useRef(action);
  useLayoutEffect(() => {
    actionRef.current = action;
  });
  // `useFocusEffect` also runs when its callback changes, so pass a callback that never changes.
  const runLatestAction = useCallback(() => void actionRef.current(), []);
  useFocusEffect(runLatestAction);
  useOnForeground(() => {
    if (navigation.isFocused()) runLatestAction();
  });
}
