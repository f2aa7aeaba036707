import { StyleSheet } from 'react-native';
import Svg, { Line, Path } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';

const normal = {
  borderRadius: 16,
  totalHeight: 90,
  totalWidth: 340,
  /** The diameter of the two notches. */
  dividerWidth: 16,
  vLineStrokeWidth: 2,
  vLinePadding: 3,
  vLineDashArray: '3 3',
  vLineStrokeColor: Theme.Colors.brand.gray100,
  leftSideWidth: 90,
  fill: '#fff',
};

export type CouponShapeProps = Partial<typeof normal>;

export const CouponShapes = {
  normal,
  small: { borderRadius: 10, totalHeight: 54, dividerWidth: 8, vLineStrokeWidth: 1, leftSideWidth: 54 },
};

/** A ticket with its tear line, stretched over its parent. Nothing where the parent is too narrow for one. */
export function CouponShape(props: CouponShapeProps) {
  const shape = { ...normal, ...props };
  const { borderRadius: r, totalWidth: width, dividerWidth: notch, vLineStrokeWidth, vLinePadding } = shape;
  const height = Math.max(shape.totalHeight, 2 * r);
  const left = shape.leftSideWidth - r - notch / 2 - vLineStrokeWidth / 2;
  const right = width - 2 * r - notch - left;
  if (right < 0) return null;

  const side = height - 2 * r;
  const corner = (x: number, y: number) => `a${r} ${r} 0 0 1 ${x} ${y}`;
  const cut = (x: number) => `a${notch / 2} ${notch / 2} 0 0 0 ${x} 0`;
  const top = `M${r} 0 h${left} ${cut(notch)} h${right} ${corner(r, r)} v${side}`;
  const bottom = `${corner(-r, r)} h${-right} ${cut(-notch)} H${r} ${corner(-r, -r)} V${r} ${corner(r, -r)}Z`;
  const x = r + left + notch / 2;
  const inset = notch / 2 + vLinePadding;
  return (
    <Svg
      aria-hidden
      viewBox={`0 0 ${width} ${height}`}
      preserveAspectRatio="none"
      width="100%"
      height="100%"
      style={StyleSheet.absoluteFill}
    >
      <Path d={`${top} ${bottom}`} fill={shape.fill} />
      <Line
        x1={x}
        x2={x}
        y1={inset}
        y2={height - inset}
        stroke={shape.vLineStrokeColor}
        strokeWidth={vLineStrokeWidth}
        strokeDasharray={shape.vLineDashArray}
      />
    </Svg>
  );
}
