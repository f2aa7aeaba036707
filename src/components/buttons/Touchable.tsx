import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewProps, type ViewStyle } from 'react-native';

import { Theme } from '../theme/Theme';
import { ButtonBody, useButtonRole } from './ButtonBody';

/** The smallest pressable width and height, in points. */
const MIN_TARGET_SIZE = 44;

export type TouchableProps = Omit<ComponentProps<typeof TouchableOpacity>, 'style'> & { style?: StyleProp<ViewStyle> };

/**
 * The base component for everything that can be pressed. Adds the role of a button and the press feedback, and extends
 * the pressable area if it is small. Without a press handler, renders a plain view.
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
  // Browsers ignore the `hitSlop` of `TouchableOpacity`, so `ButtonBody` extends the pressable area in browsers.
  const finalHitSlop = hitSlop ?? createHitSlop(touchableProps.style);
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

/** Extends the pressable area of a small touchable to `MIN_TARGET_SIZE`. Only works if the style contains the size. */
function createHitSlop(style: TouchableProps['style']) {
  const { height, maxHeight, width, aspectRatio } = StyleSheet.flatten(style) ?? {};
  const touchableHeight = height ?? maxHeight;
  // Assumes that touchables with an `aspectRatio` are square.
  const touchableWidth = width ?? (aspectRatio && touchableHeight);
  const verticalExtension = getExtension(touchableHeight);
  const horizontalExtension = getExtension(touchableWidth);
  if (!verticalExtension && !horizontalExtension) return undefined;
  return { top: verticalExtension, bottom: verticalExtension, left: horizontalExtension, right: horizontalExtension };
}

/** Returns how far the pressable area must extend on each side to reach `MIN_TARGET_SIZE`. */
const getExtension = (size: unknown) => (typeof size === 'number' ? Math.max(0, (MIN_TARGET_SIZE - size) / 2) : 0);
