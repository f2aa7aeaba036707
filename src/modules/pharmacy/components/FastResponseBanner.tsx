import Stopwatch from 'fluentui-emoji/icons/flat/stopwatch.svg';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View, type ViewProps } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Fading } from '@/components/widgets/motion/Fading';
import { useOperatingHours } from '@/modules/orders/partners/useOperatingHours';

export const BANNER_HEIGHT = 112;
export const LOW_BANNER_HEIGHT = 30;

const heightOf = (expand: boolean) => (expand ? BANNER_HEIGHT : LOW_BANNER_HEIGHT);

/** A screen's last buttons. While the pharmacists answer fast, the banner stands on them, in a room of its own. */
export function FastResponseFooter({ expand, children, ...view }: ViewProps & { expand: boolean }) {
  const answersFast = useOperatingHours().isBetweenOperatingHours({ beforeEndOffset: { hour: -1, minute: 0 } });
  return (
    <View {...view} style={answersFast && [styles.footer, { marginTop: heightOf(expand) }]}>
      {answersFast && <FastResponseBanner expand={expand} />}
      {children}
    </View>
  );
}

function FastResponseBanner({ expand }: { expand: boolean }) {
  const toValue = heightOf(expand);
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
  return (
    <Fading shown duration={800} style={styles.words}>
      <View style={styles.row}>
        <Stopwatch width={expand ? 54 : 18} height={expand ? 40 : 18} />
        <Text xClass={[expand ? 'Title3' : 'Body5', 'white', 'textCenter']} allowFontScaling={expand}>
          {`Get your inquiry reviewed${expand ? '\n' : ' '}within 15 minutes`}
        </Text>
      </View>
      {expand && (
        <Text xClass={['Body3', 'white', 'textCenter']}>
          {'Our pharmacist will provide you\nwith the complete pricing details'}
        </Text>
      )}
    </Fading>
  );
}

const { purple } = Theme.Colors.brand;

const styles = StyleSheet.create({
  footer: { backgroundColor: purple },
  banner: {
    position: 'absolute',
    bottom: '100%',
    width: '100%',
    overflow: 'hidden',
    justifyContent: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: purple,
  },
  words: { alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
