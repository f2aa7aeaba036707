import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';

import { useHasElapsed } from '@/core/hooks/timers';
import { makeSiblingsInert } from '@/platform/input/focus';

import { LiveRegion } from '../text/LiveRegion';
import { Text } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';
import { VisuallyHidden } from '../text/VisuallyHidden';

type Props = {
  activity?: 'sending' | 'loading';
  style?: StyleProp<ViewStyle>;
  textClass?: TextClass;
  children?: ReactNode;
};

const PATIENCE = 10_000;

/** Lies over all that its parent holds while something is under way. Neither touches nor keys get through. */
export function BusyOverlay({ activity = 'sending', style, textClass = 'darkText', children }: Props) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => makeSiblingsInert(view.current), []);
  // Only what comes into the region later is told.
  const isTold = useHasElapsed(300);
  const isLong = useHasElapsed(PATIENCE);
  return (
    <LiveRegion ref={view} style={[styles.cover, style]}>
      {children}
      {isLong && (
        <Text xClass={['Body1', 'textCenter', textClass]} style={styles.words}>
          Still {activity}. This may take a minute.
        </Text>
      )}
      {isTold && !isLong && <VisuallyHidden>Loading</VisuallyHidden>}
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, zIndex: 999, alignItems: 'center', justifyContent: 'center' },
  words: { marginTop: 20, paddingHorizontal: 40 },
});
