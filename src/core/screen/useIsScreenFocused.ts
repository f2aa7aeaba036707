import { useIsFocused } from '../hooks/useIsFocused';
import { useNavigationIfInScreen } from '../hooks/useNavigationIfInScreen';

/** Like `useIsFocused`, but returns null for a component that is not inside a screen. */
export function useIsScreenFocused(): boolean | null {
  const isInScreen = useNavigationIfInScreen() !== undefined;
  const isFocused = useIsFocused();
  return isInScreen ? isFocused : null;
}
