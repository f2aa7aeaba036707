import { Text, type TextProps } from 'react-native';

import characters from '@/assets/fonts/zerodovuzaraz.json';

import { Theme } from '../theme/Theme';

export type IconProps = Omit<TextProps, 'children'> & {
  name: keyof typeof characters;
  size?: number;
  color?: string;
};

/** A character of the icon font, as dark as any text unless it is given a colour. */
function Icon2({ name, size = Theme.Typography.IconSettings.size, color, style, ...rest }: IconProps) {
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      {...rest}
      style={[{ fontFamily: 'zerodovuzaraz', fontSize: size, lineHeight: size, color }, style]}
    >
      {String.fromCharCode(characters[name])}
    </Text>
  );
}

/** An icon in the theme's own colour. */
export const Icon = ({ color = Theme.Colors.icon.default, ...rest }: IconProps) => <Icon2 color={color} {...rest} />;
