import { memo, useEffect, useState } from 'react';
import {
  type ActivityIndicatorProps as PlatformProps,
  ActivityIndicator as PlatformSpinner,
  StyleSheet,
  View,
} from 'react-native';

import Logo from '@/assets/logo.svg';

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
  const { showLogo = true, duration, trackWidth, loaderCacheID: _, ...rest } = props;
  const arcIsShown = useNextTurn(showLogo && duration !== 0);

  if (!showLogo) {
    return <PlatformSpinner color={Theme.Colors.brand.primary} {...rest} size={rest.size as PlatformProps['size']} />;
  }

  const size = (typeof rest.size === 'number' && rest.size) || DEFAULT_SIZE;
  return (
    <View role="progressbar" style={[styles.square, { width: size, height: size }]}>
      <Logo width={size / 2} height={size / 2} />
      {arcIsShown && (
        <View style={styles.arc}>
          <MaterialIndicator size={size} trackWidth={trackWidth} />
        </View>
      )}
    </View>
  );
});

/** True from the turn after the one in which it was wanted, so that the first frame is cheap. */
function useNextTurn(wanted: boolean): boolean {
  const [came, setCame] = useState(false);
  useEffect(() => {
    if (!wanted) return;
    const timer = setTimeout(() => setCame(true), 0);
    return () => clearTimeout(timer);
  }, [wanted]);
  return wanted && came;
}

const styles = StyleSheet.create({
  square: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  arc: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
