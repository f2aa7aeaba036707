import { type ComponentRef, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { focused, focusOn, giveFocusBack } from '@/platform/input/focus';
import { noteScreenChange } from '@/platform/input/secondTap';

import { useInFront } from '../hooks/useInFront';

/** Takes the focus when its screen comes to the front, so that keyboard and screen reader go on from there. */
export function FocusedScreen({ children }: { children: ReactNode }) {
  const view = useRef<ComponentRef<typeof View>>(null);
  /** What opened another screen over this one. */
  const left = useRef<unknown>(undefined);
  const isInFront = useInFront();
  useEffect(() => {
    if (!isInFront) return;
    // With the next frame: a browser lays the page out for it, and what the screen's own effects draw would undo that.
    const frame = requestAnimationFrame(() => {
      giveFocusBack(left.current);
      focusOn(view.current);
    });
    return () => {
      cancelAnimationFrame(frame);
      left.current = focused();
    };
  }, [isInFront]);
  useLayoutEffect(() => {
    if (isInFront) noteScreenChange();
  }, [isInFront]);

  return (
    <View ref={view} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
