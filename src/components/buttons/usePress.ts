import { type Ref, useImperativeHandle, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

export type PressProps = {
  onPress?: ((event?: GestureResponderEvent) => void) | null;
  /** Passes the press event to `onPress`. */
  onPressAcceptArgs?: boolean;
  onlyOnce?: boolean;
  isLoading?: boolean;
};

export type TouchablePanelRef = {
  /** Allows another press of a touchable with `onlyOnce`. */
  resetPressedState: () => void;
};

/**
 * Returns the press handler of a touchable, or `undefined` if it can't be pressed. With `onlyOnce`, the handler ignores
 * further presses until the parent calls `resetPressedState` through `ref`.
 */
export function usePress(props: PressProps, ref: Ref<TouchablePanelRef> | undefined) {
  const { onPress, onPressAcceptArgs, onlyOnce, isLoading } = props;
  const wasPressedRef = useRef(false);
  useImperativeHandle(
    ref,
    () => ({
      resetPressedState: () => {
        wasPressedRef.current = false;
      },
    }),
    [],
  );

  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    const isRepeatedPress = onlyOnce && wasPressedRef.current;
    if (isLoading || isRepeatedPress) return;
    wasPressedRef.current = true;
    if (onPressAcceptArgs) onPress(event);
    else onPress();
  };
}
