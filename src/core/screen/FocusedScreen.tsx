import { type ComponentRef, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { notifyScreenChange } from '@/platform/input/DoubleTapGuard';
import { focusOn, getFocusedElement, restoreFocus } from '@/platform/input/focus';

import { useIsFocused } from '../hooks/useIsFocused';

/** Takes the focus when its screen comes to the front, so that keyboard and screen reader go on from there. */
export function FocusedScreen({ children }: { children: ReactNode }) {
  const view = useRef<ComponentRef<typeof View>>(null);
  /** What opened another screen over this one. */
  const left = useRef<unknown>(undefined);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // With the next frame: a browser lays the page out for it, and what the screen's own effects draw would undo that.
    const frame = requestAnimationFrame(() => {
      restoreFocus(left.current);
      focusOn(view.current);
    });
    return () => {
      cancelAnimationFrame(frame);
      left.current = getFocusedElement();
    };
  }, [isFocused]);
  useLayoutEffect(() => {
    if (isFocused) notifyScreenChange();
  }, [isFocused]);

  return (
    <View ref={view} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
