import type { AccessibilityRole, Role } from 'react-native';

import type { ButtonBodyProps } from './ButtonBody.types';

/** In browsers, this component extends the pressable area by `hitSlop`. On phones, React Native does this itself. */
export const ButtonBody = ({ children }: ButtonBodyProps) => children;

const supportedRoles: AccessibilityRole[] = [
  'checkbox',
  'combobox',
  'link',
  'menuitem',
  'none',
  'radio',
  'switch',
  'tab',
];

/** On phones, touchables ignore `role`, and Android throws an error if it doesn't know the `accessibilityRole`. */
export const useButtonRole = (role?: Role) => ({
  accessibilityRole: supportedRoles.find((supportedRole) => supportedRole === role) ?? 'button',
});
