import { memo, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Line, Path } from 'react-native-svg';

import { DropShadow } from '@/components/layout/DropShadow';
import { Theme } from '@/components/theme/Theme';

const dashedLine = { vLineDashArray: '3 3', vLineStrokeColor: Theme.Colors.brand.gray100 };

const CouponShapesSpecs = {
  default: {
    overall: { minHeight: 90, borderRadius: 16, fill: '#fff', paddingVertical: 12, paddingHorizontal: 6 },
    leftArea: { minWidth: 84 },
    rightArea: { minWidth: 168 },
    cutMarker: { ...dashedLine, vLineStrokeWidth: 2 },
  },
  small: {
    overall: { minHeight: 50, borderRadius: 10, fill: '#fff', paddingVertical: 8, paddingHorizontal: 4 },
    leftArea: { minWidth: 48 },
    rightArea: { minWidth: 96 },
    cutMarker: { ...dashedLine, vLineStrokeWidth: 1 },
  },
};

type Size = keyof typeof CouponShapesSpecs;

type Props = {
  size?: Size;
  /** Whether the left area can become wider than its minimum width. */
  leftAreaConstraint?: 'fixed' | 'growing';
  leftArea: ReactNode;
  rightAreaStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A card that looks like a paper coupon, with a dashed line between its left and right area. */
export const CouponLayout = memo(function CouponLayout(props: Props) {
  const { size = 'default', leftAreaConstraint = 'fixed' } = props;
  const { overall, leftArea, rightArea } = CouponShapesSpecs[size];
  const { minHeight, borderRadius, paddingVertical, paddingHorizontal } = overall;
  const [leftAreaWidth, setLeftAreaWidth] = useState(leftArea.minWidth);
  const maxWidth = leftAreaConstraint === 'fixed' ? leftArea.minWidth : undefined;

  return (
    <DropShadow style={[styles.card, { minHeight, borderRadius, gap: borderRadius, backgroundColor: overall.fill }]}>
      <CouponDivider size={size} leftAreaWidth={leftAreaWidth} />
      <View
        style={[styles.centered, leftArea, { maxWidth, paddingVertical, paddingLeft: paddingHorizontal }]}
        onLayout={({ nativeEvent }) => setLeftAreaWidth(nativeEvent.layout.width)}
      >
        {props.leftArea}
      </View>
      <View
        style={[
          styles.centered,
          rightArea,
          { flex: 1, paddingVertical, paddingRight: paddingHorizontal },
          props.rightAreaStyle,
        ]}
      >
        {props.children}
      </View>
    </DropShadow>
  );
});

/** The notches look like holes in the card, because they have the same colour as the shadow around the card. */
const notchColor = '#F2F2F2';
/** The space at both ends of the dashed line. */
const linePadding = 3;

/** A dashed vertical line with a notch at each end. */
function CouponDivider({ size, leftAreaWidth }: { size: Size; leftAreaWidth: number }) {
  const { overall: couponShape, cutMarker: dashedLine } = CouponShapesSpecs[size];
  const [height, setHeight] = useState(couponShape.minHeight);
  // `CouponLayout` leaves a gap of this width between its two areas.
  const dividerWidth = couponShape.borderRadius;
  const notchRadius = dividerWidth / 2;
  // Each SVG path draws a half circle from the left to the right edge of the divider.
  const topNotch = `M0 0a${notchRadius} ${notchRadius} 0 0 0 ${dividerWidth} 0z`;
  const bottomNotch = `M0 ${height}a${notchRadius} ${notchRadius} 0 0 1 ${dividerWidth} 0z`;
  const lineInset = notchRadius + linePadding;
  return (
    <View
      aria-hidden
      style={[styles.divider, { left: leftAreaWidth, width: dividerWidth }]}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      <Svg width={dividerWidth} height={height}>
        <Path d={topNotch + bottomNotch} fill={notchColor} />
        <Line
          x1={notchRadius}
          x2={notchRadius}
          y1={lineInset}
          y2={height - lineInset}
          stroke={dashedLine.vLineStrokeColor}
          strokeWidth={dashedLine.vLineStrokeWidth}
          strokeDasharray={dashedLine.vLineDashArray}
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.1,
    shadowRadius: 10,
  },
  centered: { alignItems: 'center', justifyContent: 'center' },
  divider: { position: 'absolute', top: 0, bottom: 0 },
});
