import Svg, { Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';
import { lines, shapes } from './drawings';

type IconName = keyof typeof lines | keyof typeof shapes;

type IconProps = Omit<SvgProps, 'color'> & { name: IconName; size?: number; color?: string };

const drawings: Record<string, string> = { ...lines, ...shapes };

export function Icon({
  name,
  size = Theme.Typography.IconSettings.size,
  color = Theme.Colors.icon.default,
  ...rest
}: IconProps) {
  const fill = name in shapes ? color : 'none';
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" {...rest}>
      <Path
        d={drawings[name]}
        fill={fill}
        stroke={color}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
