/*
 * Draws an arrow to the left as a filled shape, whose outline takes the fill colour unless
 * `stroke` is given.
 */
import Svg, { Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

export function ChevronLeft({ fill = Theme.Colors.brand.gray400, stroke = fill, ...props }: SvgProps) {
  return (
    <Svg aria-hidden width={9} height={14} viewBox="0 0 9 14" {...props}>
      <Path d="M7.4 0.6 1 7l6.4 6.4 1-1L3 7l5.4-5.4z" fill={fill} stroke={stroke} strokeWidth={0.6} />
    </Svg>
  );
}
