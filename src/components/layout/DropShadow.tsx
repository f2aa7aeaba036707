import { processColor, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';

/** A view whose `shadowColor`, `shadowOffset`, `shadowOpacity` and `shadowRadius` also work on Android. */
export function DropShadow({ style, ...viewProps }: ViewProps) {
  const { shadowColor, shadowOffset, shadowOpacity, shadowRadius, ...otherStyles } = StyleSheet.flatten(style) ?? {};
  const boxShadow = {
    offsetX: shadowOffset?.width ?? 0,
    offsetY: shadowOffset?.height ?? 0,
    blurRadius: Number(shadowRadius ?? 0),
    color: applyOpacity(shadowColor, Number(shadowOpacity ?? 0)),
  };
  return <View {...viewProps} style={[{ boxShadow: [boxShadow] }, otherStyles]} />;
}

function applyOpacity(color: ViewStyle['shadowColor'], opacity: number): string {
  // `processColor` returns one number with four bytes: alpha, red, green and blue.
  const argb = Number(processColor(color ?? 'black'));
  const alpha = (argb >>> 24) & 255;
  const red = (argb >>> 16) & 255;
  const green = (argb >>> 8) & 255;
  const blue = argb & 255;
  return `rgba(${red}, ${green}, ${blue}, ${(alpha / 255) * opacity})`;
}
