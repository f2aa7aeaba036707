import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

import { useIsFocused } from '../hooks/useIsFocused';

/** Whether the screen around the caller has the focus; null outside of any screen. */
export function useIsScreenFocused(): boolean | null {
  const isInScreen = useContext(NavigationContext) !== undefined;
  const isFocused = useIsFocused();
  return isInScreen ? isFocused : null;
}
