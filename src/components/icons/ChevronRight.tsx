/*
 * Draws an arrow to the right as an open line, coloured by `pathFill`, while a `fill` in `props`
 * goes to the `Svg`.
 */
import Svg, { Path, type SvgProps } from 'react-native-svg';

export function ChevronRight({ pathFill = '#153C70', ...props }: SvgProps & { pathFill?: string }) {
  return (
    <Svg aria-hidden width={16} height={16} viewBox="0 0 16 16" fill="none" {...props}>
      <Path
        d="M5.1 3.2 9.8 8l-4.7 4.8"
        stroke={pathFill}
        strokeWidth={1.2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
