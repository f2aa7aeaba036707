/*
 * Draws a head and a body on a round background.
 */
import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';

import { Theme } from '../theme/Theme';

const backgroundColor = Theme.Colors.brand.label;
/**
 * The body's lower edge is an arc of radius 24, like the background, so it ends at the circle's
 * edge.
 */
const bodyColor = Theme.Colors.brand.light;

/** Placeholder for the picture of a person. */
export const PersonIcon = (props: SvgProps) => (
  <Svg aria-hidden width={24} height={24} viewBox="0 0 48 48" style={{ flexShrink: 0 }} {...props}>
    <Circle cx={24} cy={24} r={24} fill={backgroundColor} />
    <Circle cx={24} cy={18} r={9} fill={bodyColor} />
    <Path d="M6.8 40.7a18 18 0 0 1 34.4 0 24 24 0 0 1-34.4 0Z" fill={bodyColor} />
  </Svg>
);
