/*
 * Draws the decorations that the campaign cards and the campaign headers share. The backgrounds
 * fill their parent, the ornaments are placed absolutely by the style that the caller passes, and
 * the signs take part in the normal layout above the texts. A parent has to render the backgrounds
 * and ornaments before its texts, because the order decides what is painted on top.
 */
import Check from '@tabler/icons/outline/check.svg';
import InfinityIcon from '@tabler/icons/outline/infinity.svg';
import Shield from '@tabler/icons/outline/shield-heart.svg';
import { LinearGradient } from 'expo-linear-gradient';
import Dove from 'fluentui-emoji/icons/flat/dove.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

const green = '#10BF7A';
/**
 * The same green with an alpha of zero. The gradient over the shield thus fades out without a
 * shift in color, and hides the left part of the shield softly.
 */
const transparentGreen = `${green}00`;

type OrnamentProps = { style?: ViewStyle };

/** A decoration that ignores touches and is hidden from screen readers. */
export const Ornament = ({ style, children }: OrnamentProps & { children: ReactNode }) => (
  <View aria-hidden style={[styles.ornament, style]}>
    {children}
  </View>
);

/**
 * The largest circle reaches from 66 to 314 horizontally and from 1 to 249 vertically, so it just
 * fits into the 336 × 251 drawing. A style from the caller can move the wrapper but doesn't scale
 * the circles.
 */
export const CircleOutline = ({ style }: OrnamentProps) => (
  <Ornament style={{ width: 336, height: 251, ...style }}>
    <Svg width={336} height={251} fill="none" stroke="white" strokeOpacity={0.25}>
      {[70, 97, 124].map((radius) => (
        <Circle key={radius} cx={190} cy={125} r={radius} />
      ))}
    </Svg>
  </Ornament>
);

/**
 * The dove grows with the circle: a size of 168 gives a dove of about 60. The caller's style comes
 * last, so it wins over the defaults.
 */
export function CircleBirdie({ style, size }: OrnamentProps & { size: number }) {
  const doveSize = size * 0.36;
  return (
    <Ornament style={{ ...styles.circle, width: size, height: size, ...style }}>
      <Dove width={doveSize} height={doveSize} />
    </Ornament>
  );
}

/**
 * Without start and end points, the gradient runs from top to bottom.
 */
export const AutismBackground = () => (
  <LinearGradient colors={['#736FDC', '#1C9EF9']} style={StyleSheet.absoluteFill} />
);

/** STI: sexually transmitted infection. */
export const STIBackground = () => (
  <View style={[StyleSheet.absoluteFill, { backgroundColor: green }]}>
    <Ornament style={styles.shield}>
      <Shield width={150} height={150} color="white" strokeWidth={1.2} />
    </Ornament>
    <LinearGradient colors={[green, transparentGreen]} start={[0, 0]} end={[0.5, 0]} style={StyleSheet.absoluteFill} />
  </View>
);

/**
 * The icon and its padding take 26 + 4 = 30 of the fixed height of 32. Both signs share this
 * height, so the texts below them start at the same distance.
 */
export const CheckSign = () => (
  <View aria-hidden style={[styles.sign, { paddingBottom: 4 }]}>
    <Check width={34} height={26} viewBox="3.5 5.5 18 13" color="white" strokeWidth={2.6} />
  </View>
);

export const InfinitySign = () => (
  <View aria-hidden style={styles.sign}>
    <InfinityIcon width={68} height={30} viewBox="1.5 7 22.7 10" color="white" strokeWidth={1.6} />
  </View>
);

/**
 * Returns a plain object, so that callers can spread it into their own styles or pass it directly.
 * The parameter allows a shadow that suits the background.
 */
export const createShadowedTextStyle = (textShadowColor = 'rgba(0,0,0,0.15)') => ({
  color: 'white',
  textShadowColor,
  textShadowRadius: 1,
  textShadowOffset: { width: 0, height: 1 },
});

const styles = StyleSheet.create({
  ornament: { position: 'absolute', pointerEvents: 'none' },
  circle: { alignItems: 'center', justifyContent: 'center', borderRadius: 999, backgroundColor: '#FFFFFF1F' },
  shield: {
    top: 0,
    right: -10,
    width: 175,
    height: 162,
    alignItems: 'flex-end',
    justifyContent: 'center',
    opacity: 0.25,
  },
  sign: { height: 32, justifyContent: 'flex-end' },
});
