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

/** Screen readers ignore texts that a live region contains from the start, so add the text after this delay. */
const ANNOUNCEMENT_DELAY = 300;

/** After this time, a text explains that the user has to wait longer. */
const LONG_WAIT = 10_000;

/** Covers its sibling views while data is being sent or loaded. The siblings can't be pressed or focused. */
export function BusyOverlay({ activity = 'sending', style, textClass = 'darkText', children }: Props) {
  const viewRef = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => makeSiblingsInert(viewRef.current), []);
  const shouldAnnounceLoading = useHasElapsed(ANNOUNCEMENT_DELAY);
  const isLongWait = useHasElapsed(LONG_WAIT);
  return (
    <LiveRegion ref={viewRef} style={[styles.overlay, style]}>
      {children}
      {isLongWait && (
        <Text xClass={['Body1', 'textCenter', textClass]} style={styles.longWaitText}>
          Still {activity}. This may take a minute.
        </Text>
      )}
      {shouldAnnounceLoading && !isLongWait && <VisuallyHidden>Loading</VisuallyHidden>}
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 999, alignItems: 'center', justifyContent: 'center' },
  longWaitText: { marginTop: 20, paddingHorizontal: 40 },
});
