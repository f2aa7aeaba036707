import Svg, { Rect, type RectProps, type SvgProps } from 'react-native-svg';

type Props = SvgProps & {
  rectWidth?: number;
  rect?: RectProps;
};

/** A dashed horizontal line. It is the upper edge of a rectangle, whose other edges are outside the SVG. */
export function DashedLineSvg({ color = '#4385F3', rectWidth, rect: rectProps, ...svgProps }: Props) {
  // With 20 % more than the visible width, the right edge of the rectangle is outside the SVG.
  const width = rectWidth === undefined ? '120%' : rectWidth * 1.2;
  return (
    <Svg aria-hidden width="100%" height={4} {...svgProps}>
      <Rect
        x={-1}
        y={2}
        width={width}
        height={50}
        fill="none"
        stroke={color}
        strokeWidth={3}
        strokeLinecap="round"
        strokeDasharray="5 10"
        {...rectProps}
      />
    </Svg>
  );
}
