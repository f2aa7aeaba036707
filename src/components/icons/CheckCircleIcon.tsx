import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

type Props = SvgProps & {
  /** Colour of the circle's outline. Defaults to `color`, the colour of the check mark. */
  outline?: SvgProps['color'];
};

export function CheckCircleIcon({
  color = Theme.Colors.brand.mountainGreen,
  outline: outlineColor = color,
  fill,
  ...props
}: Props) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 36 36" fill="none" {...props}>
      <Circle cx={18} cy={18} r={11.25} stroke={outlineColor} strokeWidth={1.5} fill={fill ?? 'none'} />
      <Path d="m13 18.5 3.4 3.4 6.6-7.4" stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}
