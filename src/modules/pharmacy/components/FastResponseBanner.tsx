import Stopwatch from 'fluentui-emoji/icons/flat/stopwatch.svg';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useNativeDriver } from '@/platform/motion';

export const BANNER_HEIGHT = 112;
export const LOW_BANNER_HEIGHT = 30;

/** Stands on the upper edge of its parent. */
export function FastResponseBanner({ expand }: { expand: boolean }) {
  const toValue = expand ? BANNER_HEIGHT : LOW_BANNER_HEIGHT;
  const [height] = useState(() => new Animated.Value(toValue));
  useEffect(() => {
    const motion = Animated.timing(height, { toValue, duration: 200, useNativeDriver: false });
    motion.start();
    return () => motion.stop();
  }, [height, toValue]);

  return (
    <Animated.View style={[styles.banner, { height }]}>
      <Words key={toValue} expand={expand} />
    </Animated.View>
  );
}

function Words({ expand }: { expand: boolean }) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const motion = Animated.timing(opacity, { toValue: 1, duration: 800, useNativeDriver });
    motion.start();
    return () => motion.stop();
  }, [opacity]);

  return (
    <Animated.View style={[styles.words, { opacity }]}>
      <View style={styles.row}>
        <Stopwatch width={expand ? 54 : 18} height={expand ? 40 : 18} />
        <Text xClass={[expand ? 'Title3' : 'Body5', 'white', 'textCenter']}>
          {`Get your inquiry reviewed${expand ? '\n' : ' '}within 15 minutes`}
        </Text>
      </View>
      {expand && (
        <Text xClass={['Body3', 'white', 'textCenter']}>
          {'Our pharmacist will provide you\nwith the complete pricing details'}
        </Text>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    bottom: '100%',
    width: '100%',
    overflow: 'hidden',
    justifyContent: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: Theme.Colors.brand.purple,
  },
  words: { alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
