import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

type Props = SvgProps & { disc?: string; body?: string };

/** Somebody without a picture: head and shoulders on a disc. */
export const PersonIcon = ({ disc = Theme.Colors.brand.label, body = Theme.Colors.brand.light, ...props }: Props) => (
  <Svg aria-hidden width={24} height={24} viewBox="0 0 48 48" style={{ flexShrink: 0 }} {...props}>
    <Circle cx={24} cy={24} r={24} fill={disc} />
    <Circle cx={24} cy={18} r={9} fill={body} />
    <Path d="M6.8 40.7a18 18 0 0 1 34.4 0 24 24 0 0 1-34.4 0Z" fill={body} />
  </Svg>
);
