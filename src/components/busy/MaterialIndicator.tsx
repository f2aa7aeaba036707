import { View } from 'react-native';

import { Theme } from '../theme/Theme';
import { Spinning } from './Spinning';

type MaterialIndicatorProps = { size?: number; color?: string; trackWidth?: number };

/** A rotating arc that grows and shrinks. */
export function MaterialIndicator({
  size = 50,
  color = Theme.Colors.brand.primary,
  trackWidth = size / 10,
}: MaterialIndicatorProps) {
  const radius = size / 2;
  const ringStyle = { width: size, height: size, borderRadius: radius, borderWidth: trackWidth, borderColor: color };
  const halfStyle = { width: size, height: radius, overflow: 'hidden' } as const;
  const halfRing = (
    <View style={halfStyle}>
      <View style={ringStyle} />
    </View>
  );
  // Everything above the centre is hidden. So the visible arc is the part of the half ring that has rotated below the
  // centre.
  const lowerHalfStyle = [halfStyle, { marginTop: radius }];
  return (
    <Spinning indicatorPart="wholeIndicator" size={size}>
      <View style={lowerHalfStyle}>
        <Spinning indicatorPart="halfRing" size={size} marginTop={-radius}>
          {halfRing}
        </Spinning>
      </View>
    </Spinning>
  );
}
