import { memo, type ReactNode, useState } from 'react';
import { type LayoutRectangle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Line, Path } from 'react-native-svg';

import { DropShadow } from '@/components/layout/DropShadow';
import { Theme } from '@/components/theme/Theme';

const cut = { vLineDashArray: '3 3', vLineStrokeColor: Theme.Colors.brand.gray100 };

const CouponShapesSpecs = {
  default: {
    overall: { minHeight: 90, borderRadius: 16, fill: '#fff', paddingVertical: 12, paddingHorizontal: 6 },
    leftArea: { minWidth: 84 },
    rightArea: { minWidth: 168 },
    cutMarker: { ...cut, vLineStrokeWidth: 2 },
  },
  small: {
    overall: { minHeight: 50, borderRadius: 10, fill: '#fff', paddingVertical: 8, paddingHorizontal: 4 },
    leftArea: { minWidth: 48 },
    rightArea: { minWidth: 96 },
    cutMarker: { ...cut, vLineStrokeWidth: 1 },
  },
};

type Size = keyof typeof CouponShapesSpecs;

type Props = {
  size?: Size;
  leftAreaConstraint?: 'fixed' | 'growing';
  leftArea: ReactNode;
  rightAreaStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A ticket: a stub, a cut, and the rest. */
export const CouponLayout = memo(function CouponLayout(props: Props) {
  const { size = 'default', leftAreaConstraint = 'fixed' } = props;
  const { overall, leftArea, rightArea } = CouponShapesSpecs[size];
  const { minHeight, borderRadius, paddingVertical, paddingHorizontal } = overall;
  const [leftAreaWidth, setLeftAreaWidth] = useState(leftArea.minWidth);
  const maxWidth = leftAreaConstraint === 'fixed' ? leftArea.minWidth : undefined;

  return (
    <DropShadow style={[styles.card, { minHeight, borderRadius, gap: borderRadius, backgroundColor: overall.fill }]}>
      <CouponOutline size={size} leftAreaWidth={leftAreaWidth} />
      <View
        style={[styles.centred, leftArea, { maxWidth, paddingVertical, paddingLeft: paddingHorizontal }]}
        onLayout={({ nativeEvent }) => setLeftAreaWidth(nativeEvent.layout.width)}
      >
        {props.leftArea}
      </View>
      <View
        style={[
          styles.centred,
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

/** The notches have the colour of the card's shadow, so that they look cut out. */
const notchColor = '#F2F2F2';

function CouponOutline({ size, leftAreaWidth }: { size: Size; leftAreaWidth: number }) {
  const { overall, cutMarker } = CouponShapesSpecs[size];
  const [{ height }, setBox] = useState<Pick<LayoutRectangle, 'height'>>({ height: overall.minHeight });
  const width = overall.borderRadius;
  const r = width / 2;
  return (
    <View
      aria-hidden
      style={[styles.outline, { left: leftAreaWidth, width }]}
      onLayout={({ nativeEvent }) => setBox(nativeEvent.layout)}
    >
      <Svg width={width} height={height}>
        <Path d={`M0 0a${r} ${r} 0 0 0 ${width} 0zM0 ${height}a${r} ${r} 0 0 1 ${width} 0z`} fill={notchColor} />
        <Line
          x1={r}
          x2={r}
          y1={r + 3}
          y2={height - r - 3}
          stroke={cutMarker.vLineStrokeColor}
          strokeWidth={cutMarker.vLineStrokeWidth}
          strokeDasharray={cutMarker.vLineDashArray}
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
  centred: { alignItems: 'center', justifyContent: 'center' },
  outline: { position: 'absolute', top: 0, bottom: 0 },
});
