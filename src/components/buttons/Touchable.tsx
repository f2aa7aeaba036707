import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewProps, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';
import { ButtonBody, useButtonRole } from './ButtonBody';

const SMALLEST_TARGET = 44;

export type TouchableProps = Omit<ComponentProps<typeof TouchableOpacity>, 'style'> & { style?: StyleProp<ViewStyle> };

/** The app's press feedback, role and smallest touch target. Without a handler it is a plain box. */
export function Touchable({ hitSlop, role, children, ...rest }: TouchableProps) {
  const buttonRole = useButtonRole(role);
  if (!rest.onPress && !rest.onLongPress) {
    return (
      <View role={role} {...(rest as ViewProps)}>
        {children}
      </View>
    );
  }
  const slop = hitSlop ?? missingReach(rest.style);
  return (
    <TouchableOpacity {...buttonRole} activeOpacity={Theme.activeOpacity} hitSlop={slop} {...rest}>
      <ButtonBody slop={slop}>{children}</ButtonBody>
    </TouchableOpacity>
  );
}

/** What a small touchable lacks, where its style tells its size. */
function missingReach(style: TouchableProps['style']) {
  const { height, maxHeight, width, aspectRatio } = StyleSheet.flatten(style) ?? {};
  const tall = height ?? maxHeight;
  const vertical = missing(tall);
  const horizontal = missing(width ?? (aspectRatio && tall));
  if (!vertical && !horizontal) return undefined;
  return { top: vertical, bottom: vertical, left: horizontal, right: horizontal };
}

const missing = (size: unknown) => (typeof size === 'number' ? Math.max(0, (SMALLEST_TARGET - size) / 2) : 0);
