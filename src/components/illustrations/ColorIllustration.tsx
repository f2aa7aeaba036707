import { type ComponentType, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse, Path, type SvgProps } from 'react-native-svg';

import { Layer } from './Layer';

const blobPath = 'M62 5c30-1 52 20 54 50 2 31-20 59-53 60C31 116 5 96 4 66 3 36 30 6 62 5z';

type Props = {
  /** A multicolour icon, such as `fluentui-emoji/icons/flat/delivery-truck.svg`. */
  picture: ComponentType<SvgProps>;
  badge?: ComponentType<SvgProps>;
  blobColor?: string;
  /** Width and height in points. Without `size`, the illustration is as wide as its parent. */
  size?: number;
};

/** A multicolour picture in front of a pale, roundish shape, for banners, rewards and good news. */
export const ColorIllustration = memo(function ColorIllustration(props: Props) {
  const { picture: Picture, badge: Badge, blobColor = '#E8F5FE', size } = props;
  return (
    <View aria-hidden style={{ width: size ?? '100%', aspectRatio: 1 }}>
      <Svg viewBox="0 0 120 120" width="100%" height="100%" style={StyleSheet.absoluteFill}>
        <Path d={blobPath} fill={blobColor} />
        <Ellipse cx={60} cy={103} rx={32} ry={4} fill="#1C9EF9" fillOpacity={0.1} />
      </Svg>
      <Layer x={23} y={25} size={74}>
        <Picture width="100%" height="100%" />
      </Layer>
      {Badge && (
        <>
          <Layer x={78} y={70} size={36}>
            <Svg viewBox="0 0 36 36" width="100%" height="100%">
              <Circle cx={18} cy={18} r={18} fill="#FFFFFF" />
            </Svg>
          </Layer>
          <Layer x={84} y={76} size={24}>
            <Badge width="100%" height="100%" />
          </Layer>
        </>
      )}
    </View>
  );
});
