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
  // The inner view with `halfStyle` cuts off the lower half of the ring. The outer one hides everything in the upper
  // half of the indicator. When the inner view rotates, the length of the visible arc therefore changes.
  return (
    <Spinning motion="rotate" size={size}>
      <View style={[halfStyle, { marginTop: radius }]}>
        <Spinning motion="resize" size={size} marginTop={-radius}>
          <View style={halfStyle}>
            <View style={ringStyle} />
          </View>
        </Spinning>
      </View>
    </Spinning>
  );
}
