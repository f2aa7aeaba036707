// Makes links, checkboxes, switches and tabs react to the keyboard.
import '@/platform/input/keys';

import { createContext, useContext } from 'react';
import { type Insets, type Role, View } from 'react-native';

import type { ButtonBodyProps } from './ButtonBody.types';

const IsInsideButtonContext = createContext(false);

/** Browsers don't support `hitSlop`. An invisible child that extends beyond the button receives the presses instead. */
export function ButtonBody({ hitSlop, children }: ButtonBodyProps) {
  const { top = 0, bottom = 0, left = 0, right = 0 } = toInsets(hitSlop);
  return (
    // Tells buttons in `children` not to render a `<button>`, because HTML doesn't allow one inside another.
    <IsInsideButtonContext value={true}>
      {hitSlop != null && (
        <View style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }} />
      )}
      {children}
    </IsInsideButtonContext>
  );
}

function toInsets(hitSlop: ButtonBodyProps['hitSlop']): Insets {
  if (typeof hitSlop !== 'number') return hitSlop ?? {};
  return { top: hitSlop, bottom: hitSlop, left: hitSlop, right: hitSlop };
}

const setButtonRole = (element: unknown) => (element as HTMLElement | null)?.setAttribute('role', 'button');

/**
 * Returns props that give a touchable its role. For `role="button"`, React Native for Web renders a `<button>`. HTML
 * doesn't allow a `<button>` inside another one, so an inner button gets its role through a ref instead.
 */
export function useButtonRole(role: Role = 'button') {
  const isInsideButton = useContext(IsInsideButtonContext);
  return isInsideButton && role === 'button' ? { ref: setButtonRole } : { role };
}
