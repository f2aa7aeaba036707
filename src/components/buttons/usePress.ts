import { type Ref, useImperativeHandle, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

export type PressProps = {
  onPress?: ((event?: GestureResponderEvent) => void) | null;
  /** Hands the press event on. */
  onPressAcceptArgs?: boolean;
  /** Only the first press counts. */
  onlyOnce?: boolean;
  isLoading?: boolean;
};

/** Lets a touchable that takes one press only take another. */
export type TouchablePanelRef = { resetPressedState: () => void };

export function usePress(props: PressProps, ref: Ref<TouchablePanelRef> | undefined) {
  const { onPress, onPressAcceptArgs, onlyOnce, isLoading } = props;
  const pressed = useRef(false);
  useImperativeHandle(
    ref,
    () => ({
      resetPressedState: () => {
        pressed.current = false;
      },
    }),
    [],
  );

  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    if (isLoading || (onlyOnce && pressed.current)) return;
    pressed.current = true;
    if (onPressAcceptArgs) onPress(event);
    else onPress();
  };
}
