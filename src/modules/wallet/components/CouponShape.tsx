import { StyleSheet } from 'react-native';
import Svg, { Line, Path } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';

const normal = {
  borderRadius: 16,
  totalHeight: 90,
  totalWidth: 340,
  /** Diameter of the notches at both ends of the divider. */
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

/**
 * The background of a coupon: a rounded rectangle with a notched, dashed divider. Fills its parent. Renders nothing if
 * `totalWidth` is too small.
 */
export function CouponShape(props: CouponShapeProps) {
  const shape = { ...normal, ...props };
  const { borderRadius: radius, totalWidth: width, dividerWidth: notchWidth, vLineStrokeWidth, vLinePadding } = shape;
  const notchRadius = notchWidth / 2;
  const height = Math.max(shape.totalHeight, 2 * radius);
  // Lengths of the straight edges to the left and right of a notch, without the corners.
  const leftEdge = shape.leftSideWidth - radius - notchRadius - vLineStrokeWidth / 2;
  const rightEdge = width - 2 * radius - notchWidth - leftEdge;
  if (rightEdge < 0) return null;

  const sideEdge = height - 2 * radius;
  const corner = (dx: number, dy: number) => `a${radius} ${radius} 0 0 1 ${dx} ${dy}`;
  const notch = (dx: number) => `a${notchRadius} ${notchRadius} 0 0 0 ${dx} 0`;
  const topPath = `M${radius} 0 h${leftEdge} ${notch(notchWidth)} h${rightEdge} ${corner(radius, radius)} v${sideEdge}`;
  const bottomPath = `${corner(-radius, radius)} h${-rightEdge} ${notch(-notchWidth)} H${radius} ${corner(-radius, -radius)}`;
  const leftPath = `V${radius} ${corner(radius, -radius)}Z`;
  const dividerX = radius + leftEdge + notchRadius;
  const dividerInset = notchRadius + vLinePadding;
  return (
    <Svg
      aria-hidden
      viewBox={`0 0 ${width} ${height}`}
      preserveAspectRatio="none"
      width="100%"
      height="100%"
      style={StyleSheet.absoluteFill}
    >
      <Path d={`${topPath} ${bottomPath} ${leftPath}`} fill={shape.fill} />
      <Line
        x1={dividerX}
        x2={dividerX}
        y1={dividerInset}
        y2={height - dividerInset}
        stroke={shape.vLineStrokeColor}
        strokeWidth={vLineStrokeWidth}
        strokeDasharray={shape.vLineDashArray}
      />
    </Svg>
  );
}
