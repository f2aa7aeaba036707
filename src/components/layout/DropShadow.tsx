import { processColor, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';

/** Draws the shadow that its style tells by colour, offset, opacity and radius, where a plain view draws none. */
export function DropShadow({ style, ...rest }: ViewProps) {
  const { shadowColor, shadowOffset, shadowOpacity, shadowRadius, ...box } = StyleSheet.flatten(style) ?? {};
  const shadow = {
    offsetX: shadowOffset?.width ?? 0,
    offsetY: shadowOffset?.height ?? 0,
    blurRadius: Number(shadowRadius ?? 0),
    color: shade(shadowColor, Number(shadowOpacity ?? 0)),
  };
  return <View {...rest} style={[{ boxShadow: [shadow] }, box]} />;
}

function shade(color: ViewStyle['shadowColor'], opacity: number): string {
  const argb = Number(processColor(color ?? 'black'));
  const [alpha, ...rgb] = [24, 16, 8, 0].map((shift) => (argb >>> shift) & 255) as [number, ...number[]];
  return `rgba(${rgb.join(', ')}, ${(alpha / 255) * opacity})`;
}
