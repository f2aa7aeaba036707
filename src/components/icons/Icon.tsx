/*
 * Renders an icon as one character of an icon font. The JSON file maps names to character codes
 * and limits `name` to its keys.
 */
import { Text, type TextProps } from 'react-native';

import characterCodes from '@/assets/fonts/zerodovuzaraz.json';

import { Theme } from '../theme/Theme';

export type IconProps = Omit<TextProps, 'children'> & {
  name: keyof typeof characterCodes;
  size?: number;
  color?: string;
};

/** An icon from the app's icon font. */
export function Icon({
  name,
  size = Theme.Typography.IconSettings.size,
  color = Theme.Colors.icon.default,
  style,
  ...textProps
}: IconProps) {
  // `style` comes last and can override size and colour, and `textProps` can turn font scaling on
  // again.
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      {...textProps}
      style={[{ fontFamily: 'zerodovuzaraz', fontSize: size, lineHeight: size, color }, style]}
    >
      {String.fromCharCode(characterCodes[name])}
    </Text>
  );
}
