import { type ComponentRef, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { ignorePressesForPreviousScreen } from '@/platform/input/DoubleTapGuard';
import { focusOn, getFocusedElement, restoreFocus } from '@/platform/input/focus';

import { useIsFocused } from '../hooks/useIsFocused';

/**
 * Wraps the content of a screen. When the screen opens, or when the patient returns to it, moves the focus of the
 * keyboard and the screen reader into the screen.
 */
export function FocusedScreen({ children }: { children: ReactNode }) {
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  /** The element that had the focus when another screen opened over this one, usually the button that was pressed. */
  const previousElementRef = useRef<unknown>(undefined);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // Wait until the screen's effects have changed the layout. Otherwise, a browser would compute the layout twice.
    const animationFrameId = requestAnimationFrame(() => {
      // When the patient returns to this screen, the element that was focused before gets the focus again.
      restoreFocus(previousElementRef.current);
      // `focusOn` does nothing if the focus is already inside the screen.
      focusOn(viewRef.current);
    });
    return function handleScreenLeft() {
      cancelAnimationFrame(animationFrameId);
      previousElementRef.current = getFocusedElement();
    };
  }, [isFocused]);
  useLayoutEffect(() => {
    // The second press of a double press can arrive when this screen is already open.
    if (isFocused) ignorePressesForPreviousScreen();
  }, [isFocused]);

  return (
    <View ref={viewRef} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
