/*
 * Draws a magnifier with `LineIcon`, passing `color` on as `fill`, which a `fill` in `props`
 * overrides.
 */
import type { SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';
import { LineIcon } from './LineIcon';

const magnifierPath = 'M10.5 17a6.5 6.5 0 1 0 0-13 6.5 6.5 0 0 0 0 13M15.2 15.2 20 20';

export function SearchIcon({ color = Theme.Colors.brand.gray900, ...props }: SvgProps) {
  return <LineIcon path={magnifierPath} width={24} height={24} fill={color} {...props} />;
}
