import { memo, useState } from 'react';
import {
  type ActivityIndicatorProps as PlatformProps,
  ActivityIndicator as PlatformSpinner,
  StyleSheet,
  View,
} from 'react-native';

import Logo from '@/assets/logo.svg';
import { useTimeout } from '@/core/hooks/timers';

import { Theme } from '../theme/Theme';
import { MaterialIndicator } from './MaterialIndicator';

const DEFAULT_SIZE = 50;

export type ActivityIndicatorProps = Omit<PlatformProps, 'size'> & {
  /** Off: the platform's own spinner. */
  showLogo?: boolean;
  size?: number | 'small' | 'large' | (string & {});
  /** 0 leaves the arc out. */
  duration?: number | null;
  trackWidth?: number;
  /** The caller's name for the place of the spinner. */
  loaderCacheID?: string;
};

export const ActivityIndicator = memo(function ActivityIndicator(props: ActivityIndicatorProps) {
  const { showLogo = true, duration, trackWidth, size, color, loaderCacheID: _, ...rest } = props;
  const arcIsShown = useNextTurn(showLogo && duration !== 0);

  if (!showLogo) {
    const side = size as PlatformProps['size'];
    return <PlatformSpinner aria-label="Loading" {...rest} color={color ?? Theme.Colors.brand.primary} size={side} />;
  }

  const side = (typeof size === 'number' && size) || DEFAULT_SIZE;
  return (
    <View role="progressbar" aria-label="Loading" style={[styles.square, { width: side, height: side }]}>
      <Logo width={side / 2} height={side / 2} />
      {arcIsShown && (
        <View style={styles.arc}>
          <MaterialIndicator size={side} trackWidth={trackWidth} />
        </View>
      )}
    </View>
  );
});

/** True from the turn after the one in which it was wanted, so that the first frame is cheap. */
function useNextTurn(wanted: boolean): boolean {
  const [came, setCame] = useState(false);
  useTimeout(0, () => setCame(true), wanted);
  return wanted && came;
}

const styles = StyleSheet.create({
  square: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  arc: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
