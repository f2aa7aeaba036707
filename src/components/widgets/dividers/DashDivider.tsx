import type { RectProps } from 'react-native-svg';

import { Theme } from '../../theme/Theme';
import { DashedLineSvg } from './DashedLineSvg';

type Props = { color?: string; height?: number; dashRectProps?: RectProps };

const dottedLine = { strokeDasharray: '1 3' };

/** A dotted horizontal line. */
export function DashDivider({ color = Theme.Colors.brand.gray400, height = 1, dashRectProps = dottedLine }: Props) {
  return <DashedLineSvg color={color} height={height} rect={dashRectProps} />;
}
