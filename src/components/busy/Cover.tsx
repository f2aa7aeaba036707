import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';

import { useElapsed } from '@/core/hooks/timers';
import { cover } from '@/platform/input/focus';

import { LiveRegion } from '../text/LiveRegion';
import { Text } from '../text/StyledText';
import type { TextClass } from '../text/textClasses';
import { UnseenText } from '../text/UnseenText';

type Props = {
  doing?: 'sending' | 'loading';
  style?: StyleProp<ViewStyle>;
  textClass?: TextClass;
  children?: ReactNode;
};

const PATIENCE = 10_000;

/** Lies over all that its parent holds while something is under way. Neither touches nor keys get through. */
export function Cover({ doing = 'sending', style, textClass = 'darkText', children }: Props) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => cover(view.current), []);
  // Only what comes into the region later is told.
  const isTold = useElapsed(300);
  const isLong = useElapsed(PATIENCE);
  return (
    <LiveRegion ref={view} style={[styles.cover, style]}>
      {children}
      {isLong && (
        <Text xClass={['Body1', 'textCenter', textClass]} style={styles.words}>
          Still {doing}. This may take a minute.
        </Text>
      )}
      {isTold && !isLong && <UnseenText>Loading</UnseenText>}
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, zIndex: 999, alignItems: 'center', justifyContent: 'center' },
  words: { marginTop: 20, paddingHorizontal: 40 },
});
