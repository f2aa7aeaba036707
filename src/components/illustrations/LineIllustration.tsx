import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';
import { Layer } from './Layer';

const lineColor = Theme.Colors.brand.gray200;

type Props = {
  /** An outline icon, such as `@tabler/icons/outline/truck.svg`. */
  drawing: ComponentType<SvgProps>;
  badge?: ComponentType<SvgProps>;
  badgeColor?: string;
  /** Width and height in points. Without `size`, the illustration is as wide as its parent. */
  size?: number;
};

/** A grey line drawing with a shadow below it, for empty states and alerts. */
export function LineIllustration({
  drawing: Drawing,
  badge: Badge,
  badgeColor = Theme.Colors.brand.primary,
  size,
}: Props) {
  return (
    <View aria-hidden style={{ width: size ?? '100%', aspectRatio: 1 }}>
      <Svg viewBox="0 0 120 120" width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Ellipse cx={60} cy={110} rx={40} ry={5} fill="#F0F0F0" />
      </Svg>
      <Layer x={Badge ? 10 : 14.5} y={12} size={91}>
        <Drawing width="100%" height="100%" color={lineColor} strokeWidth={0.8} />
      </Layer>
      {Badge && (
        <>
          <Layer x={68} y={64} size={40}>
            <Svg viewBox="0 0 40 40" width="100%" height="100%">
              <Circle cx={20} cy={20} r={18} fill="#FFFFFF" stroke={badgeColor} strokeWidth={3} />
            </Svg>
          </Layer>
          <Layer x={76} y={72} size={24}>
            <Badge width="100%" height="100%" color={badgeColor} />
          </Layer>
        </>
      )}
    </View>
  );
}
