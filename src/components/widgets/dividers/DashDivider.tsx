import type { RectProps } from 'react-native-svg';

import { Theme } from '../../theme/Theme';
import { DashedLineSvg } from './DashedLineSvg';

type Props = { color?: string; height?: number; dashRectProps?: RectProps };

const dots = { strokeDasharray: '1 3' };

export function DashDivider({ color = Theme.Colors.brand.gray400, height = 1, dashRectProps = dots }: Props) {
  return <DashedLineSvg color={color} height={height} rect={dashRectProps} />;
}
