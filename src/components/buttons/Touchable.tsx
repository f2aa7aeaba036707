import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewProps, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';
import { ButtonBody, useButtonRole } from './ButtonBody';

/** The smallest pressable width and height, in points. */
const MIN_TARGET_SIZE = 44;

export type TouchableProps = Omit<ComponentProps<typeof TouchableOpacity>, 'style'> & { style?: StyleProp<ViewStyle> };

/**
 * The base of everything that can be pressed. Adds the button role and press feedback, and extends the pressable area of
 * small touchables. Without a press handler, it renders a plain view.
 */
export function Touchable({ hitSlop, role, children, ...touchableProps }: TouchableProps) {
  const buttonRoleProps = useButtonRole(role);
  const isPressable = Boolean(touchableProps.onPress || touchableProps.onLongPress);
  if (!isPressable) {
    return (
      <View role={role} {...(touchableProps as ViewProps)}>
        {children}
      </View>
    );
  }
  const finalHitSlop = hitSlop ?? getMissingHitSlop(touchableProps.style);
  return (
    <TouchableOpacity
      {...buttonRoleProps}
      activeOpacity={Theme.activeOpacity}
      hitSlop={finalHitSlop}
      {...touchableProps}
    >
      <ButtonBody hitSlop={finalHitSlop}>{children}</ButtonBody>
    </TouchableOpacity>
  );
}

/** Returns the `hitSlop` that extends a small touchable to `MIN_TARGET_SIZE`, if its style contains its size. */
function getMissingHitSlop(style: TouchableProps['style']) {
  const { height, maxHeight, width, aspectRatio } = StyleSheet.flatten(style) ?? {};
  const finalHeight = height ?? maxHeight;
  const finalWidth = width ?? (aspectRatio && finalHeight);
  const vertical = getMissingLength(finalHeight);
  const horizontal = getMissingLength(finalWidth);
  if (!vertical && !horizontal) return undefined;
  return { top: vertical, bottom: vertical, left: horizontal, right: horizontal };
}

/** Returns the length that is missing on either side. */
const getMissingLength = (size: unknown) => (typeof size === 'number' ? Math.max(0, (MIN_TARGET_SIZE - size) / 2) : 0);
