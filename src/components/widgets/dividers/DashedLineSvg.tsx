import Svg, { Rect, type RectProps, type SvgProps } from 'react-native-svg';

type Props = SvgProps & { rectWidth?: number | string; rect?: RectProps };

/** A dashed line across the full width: the upper edge of a box whose other edges are cut off. */
export function DashedLineSvg({ color = '#4385F3', rectWidth, rect, ...props }: Props) {
  return (
    <Svg aria-hidden width="100%" height={4} {...props}>
      <Rect
        x={-1}
        y={2}
        width={typeof rectWidth === 'number' ? rectWidth * 1.2 : '120%'}
        height={50}
        fill="none"
        stroke={color}
        strokeWidth={3}
        strokeLinecap="round"
        strokeDasharray="5 10"
        {...rect}
      />
    </Svg>
  );
}
