/*
 * Draws the two order buttons that `DefaultViewerButton` can show in place of its own. Each
 * variant only supplies a picture, a text and its measurements; `DiroriPurpleBase` does the
 * drawing. The card is a single touch target, so a press on the picture, the text or the white
 * "ORDER NOW" label has the same effect.
 */
import Scooter from 'fluentui-emoji/icons/flat/motor-scooter.svg';
import Pill from 'fluentui-emoji/icons/flat/pill.svg';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { Logo } from '@/modules/orders/partners/logos';

type ButtonProps = { onPress?: () => void };

/**
 * `blue` is both the outer colour of the gradient and the background of the card, so the two blend
 * where the glow ends.
 */
const colors = { blue: '#1C3E87', glow: '#9116FD', label: '#6725D2' };

const pictureMargin = 8;

/**
 * The height and the aspect ratio together give the content row its width: 67 × 320 / 67 = 320. On
 * a narrower screen, `maxWidth` in the styles limits the row to the width of the card.
 */
export const DiroriPurple1 = (props: ButtonProps) => (
  <DiroriPurpleBase
    {...props}
    Picture={Scooter}
    text="Your medicines, brought to your door"
    height={67}
    aspectRatio={320 / 67}
  />
);

export const DiroriPurple2 = (props: ButtonProps) => (
  <DiroriPurpleBase {...props} Picture={Pill} text="Order from this prescription" height={56} aspectRatio={320 / 56} />
);

type Props = ButtonProps & { Picture: Logo; text: string; height: number; aspectRatio: number };

/** The shared layout of `DiroriPurple1` and `DiroriPurple2`, two order buttons in the colours of a partner. */
function DiroriPurpleBase({ onPress, Picture, text, height, aspectRatio }: Props) {
  // A reference to the gradient works only if its id has no special characters.
  const gradientId = `glow${useId().replace(/\W/g, '')}`;
  // The margin counts twice, above and below the picture: a height of 67 gives a picture of 51,
  // and a height of 56 gives one of 40.
  const pictureSize = height - 2 * pictureMargin;
  return (
    <View style={styles.background}>
      <Touchable onPress={onPress} style={styles.card}>
        <Svg aria-hidden width="100%" height="100%" style={StyleSheet.absoluteFill}>
          <Defs>
            <RadialGradient id={gradientId} cx="70%" cy="42%" fx="70%" fy="42%" r="60%">
              <Stop offset={0} stopColor={colors.glow} />
              <Stop offset={1} stopColor={colors.blue} />
            </RadialGradient>
          </Defs>
          <Rect width="100%" height="100%" fill={`url(#${gradientId})`} />
        </Svg>
        <View style={[styles.content, { height, aspectRatio }]}>
          <Picture aria-hidden width={pictureSize} height={pictureSize} />
          <Text xClass={['Title2', 'white', 'flexShrink']}>{text}</Text>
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

/**
 * `overflow: 'hidden'` cuts the gradient, which fills the whole card, to the rounded top corners.
 * The gray of `background` shows outside these corners.
 */
const styles = StyleSheet.create({
  background: { backgroundColor: Theme.Colors.brand.gray400 },
  card: {
    alignItems: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.blue,
  },
  content: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  pill: { marginBottom: 12, paddingVertical: 9, paddingHorizontal: 48, borderRadius: 20, backgroundColor: 'white' },
  label: { color: colors.label },
});
