/*
 * Draws a map pin that fills its parent by default. The even-odd fill rule keeps the inner circle
 * open, so the background shows through it.
 */
import Svg, { Path, type SvgProps } from 'react-native-svg';

const pinPath =
  'M11.256 0A11.256 11.256 0 0 0 0 11.256C0 19 11.256 30 11.256 30s11.256-11 11.256-18.744A11.256 11.256 0 0 0 11.256 0zm0 6.75a4.5 4.5 0 1 1 0 9 4.5 4.5 0 0 1 0-9z';

export function LocationPinIcon({ color = '#95c72c', ...svgProps }: SvgProps) {
  return (
    <Svg aria-hidden width="100%" height="100%" viewBox="0 0 22.512 30" {...svgProps}>
      <Path d={pinPath} fill={color} fillRule="evenodd" />
    </Svg>
  );
}
