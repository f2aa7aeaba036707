// In a browser, metro.config.js hands this file to whoever asks for react-native-svg, which makes a component of each
// shape to let it turn, be pressed and the like. The app's drawings want none of that, and a screen has hundreds of
// shapes: they are the browser's own.

import type { SvgProps } from 'react-native-svg';
// @ts-expect-error The package comes without types.
import createElement from 'react-native-web/dist/exports/createElement';

export const Circle = 'circle';
export const ClipPath = 'clipPath';
export const Defs = 'defs';
export const Ellipse = 'ellipse';
export const G = 'g';
export const Line = 'line';
export const Path = 'path';
export const RadialGradient = 'radialGradient';
export const Rect = 'rect';
export const Stop = 'stop';

const Svg = (props: SvgProps) => createElement('svg', props);
export default Svg;
