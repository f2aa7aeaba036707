import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

import { useIsFocused } from '../hooks/useIsFocused';

/** Like `useIsFocused`, but returns null for a component that is not inside a screen. */
export function useIsScreenFocused(): boolean | null {
  const isInScreen = useContext(NavigationContext) !== undefined;
  const isFocused = useIsFocused();
  return isInScreen ? isFocused : null;
}
