import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

import { useInFront } from '../hooks/useInFront';

/** Whether the screen around the caller has the focus; null outside of any screen. */
export function useIsScreenFocused(): boolean | null {
  const isInScreen = useContext(NavigationContext) !== undefined;
  const isInFront = useInFront();
  return isInScreen ? isInFront : null;
}
