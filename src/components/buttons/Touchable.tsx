import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewProps, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';
import { ButtonBody, useButtonRole } from './ButtonBody';

const SMALLEST_TARGET = 44;

export type TouchableProps = Omit<ComponentProps<typeof TouchableOpacity>, 'style'> & { style?: StyleProp<ViewStyle> };

/** The app's press feedback, role and smallest touch target. Without a handler it is a plain box. */
export function Touchable({ hitSlop, children, ...rest }: TouchableProps) {
  const buttonRole = useButtonRole();
  if (!rest.onPress && !rest.onLongPress) {
    return <View {...(rest as ViewProps)}>{children}</View>;
  }
  const slop = hitSlop ?? missingHeight(rest.style);
  return (
    <TouchableOpacity {...buttonRole} activeOpacity={Theme.activeOpacity} hitSlop={slop} {...rest}>
      <ButtonBody slop={slop}>{children}</ButtonBody>
    </TouchableOpacity>
  );
}

function missingHeight(style: TouchableProps['style']) {
  const { height } = StyleSheet.flatten(style) ?? {};
  if (typeof height !== 'number' || height >= SMALLEST_TARGET) return undefined;
  const each = (SMALLEST_TARGET - height) / 2;
  return { top: each, bottom: each };
}
