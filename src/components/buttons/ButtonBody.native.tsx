import type { AccessibilityRole, Role } from 'react-native';

import type { ButtonBodyProps } from './ButtonBody.types';

/** On a phone a touchable's own hitSlop widens it. */
export const ButtonBody = ({ children }: ButtonBodyProps) => children;

const knownRoles: AccessibilityRole[] = ['checkbox', 'combobox', 'link', 'menuitem', 'none', 'radio', 'switch', 'tab'];

/** A phone's touchable drops `role`, and Android throws at an `accessibilityRole` that it doesn't know. */
export const useButtonRole = (role?: Role) => ({
  accessibilityRole: knownRoles.find((known) => known === role) ?? 'button',
});
