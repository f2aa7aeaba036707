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
  /** If false, renders React Native's spinner instead of the logo with a rotating arc. */
  showLogo?: boolean;
  size?: number | 'small' | 'large' | (string & {});
  /** 0 hides the arc around the logo. Other values have no effect. */
  duration?: number | null;
  trackWidth?: number;
  /** Has no effect. */
  loaderCacheID?: string;
};

export const ActivityIndicator = memo(function ActivityIndicator(props: ActivityIndicatorProps) {
  const { showLogo = true, duration, trackWidth, size, color, loaderCacheID: _, ...platformProps } = props;
  const hasArc = showLogo && duration !== 0;
  const isArcVisible = useDelayedVisibility(hasArc);

  if (!showLogo) {
    return (
      <PlatformSpinner
        aria-label="Loading"
        {...platformProps}
        color={color ?? Theme.Colors.brand.primary}
        size={size as PlatformProps['size']}
      />
    );
  }

  const finalSize = (typeof size === 'number' && size) || DEFAULT_SIZE;
  return (
    <View role="progressbar" aria-label="Loading" style={[styles.container, { width: finalSize, height: finalSize }]}>
      <Logo width={finalSize / 2} height={finalSize / 2} />
      {isArcVisible && (
        <View style={styles.arc}>
          <MaterialIndicator size={finalSize} trackWidth={trackWidth} />
        </View>
      )}
    </View>
  );
});

/** Returns false for the first render, so that the rest of the screen appears sooner. */
function useDelayedVisibility(isEnabled: boolean): boolean {
  const [isDelayOver, setIsDelayOver] = useState(false);
  useTimeout(0, () => setIsDelayOver(true), isEnabled);
  return isEnabled && isDelayOver;
}

const styles = StyleSheet.create({
  container: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  arc: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
