import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { Borders } from './Borders';

/** A list of styles as one record; anything else as it is. */
export function spreadStyle<Style>(style: StyleProp<Style>): Style | null | undefined {
  return (Array.isArray(style) ? (StyleSheet.flatten(style) ?? {}) : style) as Style | null | undefined;
}

/** The alpha pair of an eight-digit colour. */
export function decimalToHex(opacity: number): string {
  const alpha = opacity >= 0 && opacity <= 1 ? Math.trunc(opacity * 255) : 0;
  return alpha.toString(16).padStart(2, '0');
}

const fills: Record<string, (style: TextStyle) => TextStyle> = {
  clear: ({ backgroundColor }) => ({
    color: backgroundColor,
    borderColor: 'transparent',
    backgroundColor: 'transparent',
  }),
  outline: ({ backgroundColor }) => ({
    color: backgroundColor,
    borderColor: backgroundColor,
    backgroundColor: 'transparent',
  }),
};

const displays: Record<string, TextStyle> = {
  inline: { alignSelf: 'flex-start', width: 'auto' },
  block: { alignSelf: 'stretch' },
  center: { alignSelf: 'center' },
  auto: { width: 'auto' },
  full: { alignSelf: 'stretch', width: 'auto' },
};

function roundRadius(named = ''): number {
  const { radius } = Borders;
  if (named === 'sharp' || named === 'small' || named === 'default') return radius[named];
  const size = Number.parseInt(named, 10);
  return Number.isNaN(size) ? radius.default : size;
}

function radiusStyle(value: string | undefined, named: string | undefined, style: TextStyle): TextStyle {
  const height = Number(style.height ?? style.minHeight ?? style.fontSize ?? style.lineHeight ?? 0);
  if (value === 'sharp') return { borderRadius: 0 };
  if (value === 'circle') return { width: height, borderRadius: Borders.radius.circle(height) };
  if (value === 'pilled') return { borderRadius: Borders.radius.pilled(height) };
  return value === 'round' ? { borderRadius: roundRadius(named) } : {};
}

/** Applies modifiers such as "fill-outline" or "radius-round-7" to the given record itself. */
export function typeStyles(modifiers: readonly string[] = [], style: TextStyle = {}): TextStyle {
  for (const modifier of modifiers) {
    const [kind, value = '', extra] = modifier.split('-');
    if (kind === 'fill') Object.assign(style, fills[value]?.(style));
    if (kind === 'display') Object.assign(style, displays[value]);
    if (kind === 'radius') Object.assign(style, radiusStyle(value, extra, style));
  }
  return style;
}
