import Scooter from 'fluentui-emoji/icons/flat/motor-scooter.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { Logo } from '@/modules/orders/partners/logos';

type Pressed = { onPress?: () => void };

const colors = { blue: '#1C3E87', glow: '#9116FD', label: '#6725D2' };

export const DiroriPurple1 = (props: Pressed) => (
  <DiroriPurpleBase
    {...props}
    Picture={Scooter}
    words="Your medicines, brought to your door"
    height={67}
    aspectRatio={320 / 67}
  />
);

export const DiroriPurple2 = (props: Pressed) => (
  <DiroriPurpleBase {...props} Picture={Pill} words="Order from this prescription" height={56} aspectRatio={320 / 56} />
);

type Props = Pressed & { Picture: Logo; words: string; height: number; aspectRatio: number };

/** The order button in a partner's colours. */
function DiroriPurpleBase({ onPress, Picture, words, height, aspectRatio }: Props) {
  const glow = `glow${useId().replace(/\W/g, '')}`;
  return (
    <View style={styles.band}>
      <Touchable onPress={onPress} style={styles.card}>
        <Svg aria-hidden width="100%" height="100%" style={StyleSheet.absoluteFill}>
          <Defs>
            <RadialGradient id={glow} cx="70%" cy="42%" fx="70%" fy="42%" r="60%">
              <Stop offset={0} stopColor={colors.glow} />
              <Stop offset={1} stopColor={colors.blue} />
            </RadialGradient>
          </Defs>
          <Rect width="100%" height="100%" fill={`url(#${glow})`} />
        </Svg>
        <View style={[styles.picture, { height, aspectRatio }]}>
          <Picture aria-hidden width={height - 16} height={height - 16} />
          <Text xClass={['Title2', 'white', 'flexShrink']}>{words}</Text>
        </View>
        <View style={styles.pill}>
          <Text xClass={['Button2', 'bold']} style={styles.label}>
            ORDER NOW
          </Text>
        </View>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { backgroundColor: Theme.Colors.brand.gray400 },
  card: {
    alignItems: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.blue,
  },
  picture: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  pill: { marginBottom: 12, paddingVertical: 9, paddingHorizontal: 48, borderRadius: 20, backgroundColor: 'white' },
  label: { color: colors.label },
});
