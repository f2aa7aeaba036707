import Svg, { Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

/** An icon drawn with a pen on a grid of 24 points. Its `fill` is the pen's colour. */
export function LineIcon({ path, fill = Theme.Colors.brand.gray400, ...props }: SvgProps & { path: string }) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 24 24" fill="none" {...props}>
      <Path d={path} stroke={fill} strokeWidth={1.8} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}
