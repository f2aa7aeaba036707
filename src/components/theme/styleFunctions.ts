import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { Borders } from './Borders';

/** Merges a list of styles into one object. Returns any other value unchanged. */
export function spreadStyle<Style>(style: StyleProp<Style>): Style | null | undefined {
  if (!Array.isArray(style)) return style as Style | null | undefined;
  return (StyleSheet.flatten(style) ?? {}) as Style;
}

/** Converts an opacity between 0 and 1 to two hex digits that can be appended to a colour such as "#FFFFFF". */
export function decimalToHex(opacity: number): string {
  const alpha = opacity >= 0 && opacity <= 1 ? Math.trunc(opacity * 255) : 0;
  return alpha.toString(16).padStart(2, '0');
}

/** Functions that turn the style of a filled button into the style of a button without a fill. */
const fillRemovers: Record<string, (filledStyle: TextStyle) => TextStyle> = {
  clear: ({ backgroundColor: fillColor }) => ({
    color: fillColor,
    borderColor: 'transparent',
    backgroundColor: 'transparent',
  }),
  outline: ({ backgroundColor: fillColor }) => ({
    color: fillColor,
    borderColor: fillColor,
    backgroundColor: 'transparent',
  }),
};

const displayStyles: Record<string, TextStyle> = {
  inline: { alignSelf: 'flex-start', width: 'auto' },
  block: { alignSelf: 'stretch' },
  center: { alignSelf: 'center' },
  auto: { width: 'auto' },
  full: { alignSelf: 'stretch', width: 'auto' },
};

/** Accepts a radius of the theme, such as "small", or a number of points, such as "7". */
function parseRadius(radius = ''): number {
  if (radius === 'sharp' || radius === 'small' || radius === 'default') return Borders.radius[radius];
  const points = Number.parseInt(radius, 10);
  return Number.isNaN(points) ? Borders.radius.default : points;
}

type RadiusOptions = { shape: string; radius?: string; style: TextStyle };

function createRadiusStyle({ shape, radius, style }: RadiusOptions): TextStyle {
  const textHeight = style.fontSize ?? style.lineHeight ?? 0;
  const height = Number(style.height ?? style.minHeight ?? textHeight);
  if (shape === 'sharp') return { borderRadius: 0 };
  if (shape === 'circle') return { width: height, borderRadius: Borders.radius.circle(height) };
  // The left and right ends are half circles.
  if (shape === 'pilled') return { borderRadius: Borders.radius.pilled(height) };
  // Only the corners are rounded.
  if (shape === 'round') return { borderRadius: parseRadius(radius) };
  return {};
}

/** Applies modifiers such as "fill-outline" or "radius-round-7" to `style`. Changes the given object and returns it. */
export function typeStyles(modifiers: readonly string[] = [], style: TextStyle = {}): TextStyle {
  // Some changes depend on the style that earlier modifiers have already changed.
  for (const modifier of modifiers) Object.assign(style, getStyleChange(modifier, style));
  return style;
}

function getStyleChange(modifier: string, style: TextStyle): TextStyle | undefined {
  const [modifierType, name = '', radius] = modifier.split('-');
  if (modifierType === 'fill') return fillRemovers[name]?.(style);
  if (modifierType === 'display') return displayStyles[name];
  if (modifierType === 'radius') return createRadiusStyle({ shape: name, radius, style });
  return undefined;
}
