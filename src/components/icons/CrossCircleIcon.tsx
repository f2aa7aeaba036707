/*
 * Draws a cross in a circle, both in `color`. `fill` is kept out of `props` so that it colours the
 * circle's inside instead of reaching the `Svg`.
 */
import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

type Props = SvgProps & { radius?: number };

export function CrossCircleIcon({ color = Theme.Colors.brand.crimson, fill, radius = 11.25, ...props }: Props) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 36 36" fill="none" {...props}>
      <Circle cx={18} cy={18} r={radius} stroke={color} strokeWidth={1.5} fill={fill ?? 'none'} />
      <Path d="m14 14 8 8M22 14l-8 8" stroke={color} strokeWidth={1.5} strokeLinecap="round" />
    </Svg>
  );
}
