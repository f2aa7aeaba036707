import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useReducer } from 'react';

/** Whether the screen around the caller has the focus; null outside of any screen. */
export function useIsScreenFocused(): boolean | null {
  const navigation = useContext(NavigationContext);
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    const stops = [navigation?.addListener('focus', redraw), navigation?.addListener('blur', redraw)];
    return () => {
      for (const stop of stops) stop?.();
    };
  }, [navigation]);

  return navigation ? navigation.isFocused() : null;
}
