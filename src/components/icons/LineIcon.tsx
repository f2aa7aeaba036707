import Svg, { Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

/** An icon made of lines. `path` uses a 24 × 24 grid, and `fill` is the colour of the lines. */
export function LineIcon({ path, fill = Theme.Colors.brand.gray400, ...props }: SvgProps & { path: string }) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 24 24" fill="none" {...props}>
      <Path d={path} stroke={fill} strokeWidth={1.8} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}
