import type { SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';
import { LineIcon } from './LineIcon';

export const CalendarIcon = (props: SvgProps) => (
  <LineIcon
    path="M4 6h16v14H4zM4 10.5h16M8 3.5v4M16 3.5v4"
    width={18}
    height={18}
    fill={Theme.Colors.icon.default}
    {...props}
  />
);
