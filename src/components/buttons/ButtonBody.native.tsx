import type { AccessibilityRole, Role } from 'react-native';

import type { ButtonBodyProps } from './ButtonBody.types';

/** Only browsers need this component, because React Native supports `hitSlop` itself on phones. */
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

/** Phones need `accessibilityRole` instead of `role`. Android throws an error for a role that it doesn't know. */
export const useButtonRole = (role?: Role) => ({
  accessibilityRole: supportedRoles.find((supportedRole) => supportedRole === role) ?? 'button',
});
