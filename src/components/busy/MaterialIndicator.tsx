import { View } from 'react-native';

import { Theme } from '../theme/Theme';
import { Spinning } from './Spinning';

type MaterialIndicatorProps = { size?: number; color?: string; trackWidth?: number };

/** An arc that turns along the edge of its square while it grows and shrinks. */
export function MaterialIndicator({
  size = 50,
  color = Theme.Colors.brand.primary,
  trackWidth = size / 10,
}: MaterialIndicatorProps) {
  const half = { width: size, height: size / 2, overflow: 'hidden' } as const;
  const ring = { width: size, height: size, borderRadius: size / 2, borderWidth: trackWidth, borderColor: color };
  return (
    <Spinning motion="turn" size={size}>
      <View style={[half, { marginTop: size / 2 }]}>
        <Spinning motion="comb" size={size} raisedBy={size / 2}>
          <View style={half}>
            <View style={ring} />
          </View>
        </Spinning>
      </View>
    </Spinning>
  );
}
