import { StyleSheet } from 'react-native';
import Svg, { Line, Path } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';

const normal = {
  borderRadius: 16,
  totalHeight: 90,
  totalWidth: 340,
  /** The diameter of the notches at both ends of the dashed line. */
  dividerWidth: 16,
  vLineStrokeWidth: 2,
  /** The space at both ends of the dashed line. */
  vLinePadding: 3,
  vLineDashArray: '3 3',
  vLineStrokeColor: Theme.Colors.brand.gray100,
  /** The distance from the left edge to the dashed line. */
  leftSideWidth: 90,
  fill: '#fff',
};

export type CouponShapeProps = Partial<typeof normal>;

export const CouponShapes = {
  normal,
  small: { borderRadius: 10, totalHeight: 54, dividerWidth: 8, vLineStrokeWidth: 1, leftSideWidth: 54 },
};

/**
 * The background of a coupon: a rounded rectangle with a dashed vertical line, and a notch at each end of the line.
 * Fills the parent view.
 */
export function CouponShape(props: CouponShapeProps) {
  const shape = { ...normal, ...props };
  const { borderRadius, totalWidth, dividerWidth: notchWidth, leftSideWidth, vLineStrokeWidth, vLinePadding } = shape;
  const height = Math.max(shape.totalHeight, 2 * borderRadius);
  const notchRadius = notchWidth / 2;

  const sideEdge = height - 2 * borderRadius;
  const leftEdge = leftSideWidth - borderRadius - notchRadius - vLineStrokeWidth / 2;
  const rightEdge = totalWidth - 2 * borderRadius - notchWidth - leftEdge;
  if (rightEdge < 0) return null;

  const createCorner = (x: number, y: number) => `a${borderRadius} ${borderRadius} 0 0 1 ${x} ${y}`;
  const createNotch = (x: number) => `a${notchRadius} ${notchRadius} 0 0 0 ${x} 0`;
  // The outline runs clockwise and starts after the top left corner.
  const outline = [
    `M${borderRadius} 0`,
    `h${leftEdge}`,
    createNotch(notchWidth),
    `h${rightEdge}`,
    createCorner(borderRadius, borderRadius),
    `v${sideEdge}`,
    createCorner(-borderRadius, borderRadius),
    `h${-rightEdge}`,
    createNotch(-notchWidth),
    `H${borderRadius}`,
    createCorner(-borderRadius, -borderRadius),
    `V${borderRadius}`,
    createCorner(borderRadius, -borderRadius),
    'Z',
  ];
  const lineX = borderRadius + leftEdge + notchRadius;
  const lineInset = notchRadius + vLinePadding;
  return (
    <Svg
      aria-hidden
      viewBox={`0 0 ${totalWidth} ${height}`}
      preserveAspectRatio="none"
      width="100%"
      height="100%"
      style={StyleSheet.absoluteFill}
    >
      <Path d={outline.join(' ')} fill={shape.fill} />
      <Line
        x1={lineX}
        x2={lineX}
        y1={lineInset}
        y2={height - lineInset}
        stroke={shape.vLineStrokeColor}
        strokeWidth={vLineStrokeWidth}
        strokeDasharray={shape.vLineDashArray}
      />
    </Svg>
  );
}
