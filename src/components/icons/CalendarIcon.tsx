/*
 * Draws a calendar with `LineIcon` in the default icon colour, which a `fill` in `props`
 * overrides.
 */
import type { SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';
import { LineIcon } from './LineIcon';

const lineColor = Theme.Colors.icon.default;

export const CalendarIcon = (props: SvgProps) => (
  <LineIcon path="M4 6h16v14H4zM4 10.5h16M8 3.5v4M16 3.5v4" width={18} height={18} fill={lineColor} {...props} />
);
