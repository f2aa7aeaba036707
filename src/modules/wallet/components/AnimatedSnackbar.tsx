/*
 * Renders a snackbar whose gradient and icon depend on the message type. A success message adds
 * two effects: a band of light that slides across the panel twice, and a group of stars around it.
 * The stars are siblings of the panel and not its children, because the panel clips whatever
 * leaves its bounds. The band needs that clipping, but it would cut off stars that overlap the
 * edge.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';

import { CheckCircleIcon } from '@/components/icons/CheckCircleIcon';
import { ExclamationCircleIcon } from '@/components/icons/ExclamationCircleIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { SnackbarBodyProps } from '@/core/snackbar/types';
import { toObjectEnum } from '@/core/values';

import { AnimatedStarGroup } from './AnimatedStar';
import { createAnimation } from './motion';

export const SnackBarTypes = toObjectEnum(['success', 'error', 'default']);

const { translucentPurple, mountainGreen, white } = Theme.Colors.brand;

/**
 * Each gradient needs two colours, so the default repeats one to get an even background.
 */
const ColorSet = {
  default: [translucentPurple, translucentPurple],
  success: [mountainGreen, '#46EAD7'],
  error: ['#FF3D51', '#FF8560'],
} as const;

const icons = {
  default: null,
  success: (
    <CheckCircleIcon
      width={20}
      height={20}
      viewBox="5 5 26 26"
      fill={white}
      color={mountainGreen}
      outline="transparent"
    />
  ),
  error: <ExclamationCircleIcon width={18} height={18} color={white} />,
};

const horizontalGradient = { start: { x: 0, y: 0.5 }, end: { x: 1, y: 0.5 } };

type Props = SnackbarBodyProps & {
  /**
   * Replaces only the icon, and has no effect if `renderComponent` is set.
   */
  renderIcon?: () => ReactNode;
  /** Replaces the icon and the message. */
  renderComponent?: () => ReactNode;
};

/**
 * A message on a coloured background. A success message also has animated stars. Pass this component to `showMessage`:
 * `showMessage({ type: 'success', message: 'Points claimed.', component: AnimatedSnackbar })`.
 */
export function AnimatedSnackbar({ type, message, renderIcon, renderComponent, containerStyle }: Props) {
  const isSuccess = type === SnackBarTypes.success;
  const isError = type === SnackBarTypes.error;
  // A missing or unknown type becomes the default, so the lookups in `ColorSet` and `icons` find
  // an entry.
  const displayedType = isSuccess || isError ? type : SnackBarTypes.default;
  return (
    <View style={[styles.row, containerStyle]}>
      <View style={styles.box}>
        <LinearGradient colors={ColorSet[displayedType]} {...horizontalGradient} style={styles.panel}>
          {renderComponent ? (
            renderComponent()
          ) : (
            <View style={[styles.row, styles.content]}>
              {renderIcon ? renderIcon() : icons[displayedType]}
              <Text xClass={['Body2', 'textCenter', 'whiteColor', 'flexShrink']}>{message}</Text>
            </View>
          )}
          {isSuccess && <Shimmer />}
        </LinearGradient>
        {isSuccess && <AnimatedStarGroup />}
      </View>
    </View>
  );
}

/**
 * The band is transparent at both ends, so it has no hard edge while it moves.
 */
const shimmerColors = ['rgba(255, 255, 255, 0)', 'rgba(255, 255, 255, 0.3)', 'rgba(255, 255, 255, 0)'] as const;

const shimmerDurationMs = 2000;

function Shimmer() {
  const { width } = useWindowDimensions();
  // The band is as wide as the window and starts one full width to the left, out of sight. The
  // initializer function creates the value once, and later renders reuse it.
  const [translateX] = useState(() => new Animated.Value(-width));
  useEffect(() => {
    const createJump = () => createAnimation(translateX, { toValue: -width, durationMs: 0 });
    const createSlide = () => createAnimation(translateX, { toValue: width, durationMs: shimmerDurationMs });
    // Each slide goes from `-width` to `width`, for example from -400 to 400, in 2 seconds. The
    // jump in between takes no time and puts the band back at the left. Without it, the second
    // slide would start at its own target and show nothing.
    const twoShimmers = Animated.sequence([createJump(), createSlide(), createJump(), createSlide()]);
    twoShimmers.start();
    // Stops the band on unmount, and before the effect restarts it for a new window width.
    return () => twoShimmers.stop();
  }, [translateX, width]);

  return (
    <Animated.View aria-hidden style={[styles.shimmer, { width, transform: [{ translateX }] }]}>
      <LinearGradient colors={shimmerColors} {...horizontalGradient} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  box: { flex: 1, margin: 10 },
  panel: { minHeight: 36, justifyContent: 'center', padding: 10, borderRadius: 10, overflow: 'hidden' },
  content: { gap: 6 },
  shimmer: { position: 'absolute', top: 0, bottom: 0, left: 0, pointerEvents: 'none' },
});
