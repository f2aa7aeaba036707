import '@/platform/input/keys';

import { createContext, useContext } from 'react';
import { type Insets, type Role, View } from 'react-native';

import type { ButtonBodyProps } from './ButtonBody.types';

const InsideButton = createContext(false);

/** A browser knows no hitSlop: an unseen child carries the touchable's reach over its edges. */
export function ButtonBody({ slop, children }: ButtonBodyProps) {
  const reach: Insets = typeof slop === 'number' ? { top: slop, bottom: slop, left: slop, right: slop } : (slop ?? {});
  const { top = 0, bottom = 0, left = 0, right = 0 } = reach;
  return (
    <InsideButton value={true}>
      {slop != null && (
        <View style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }} />
      )}
      {children}
    </InsideButton>
  );
}

const markAsButton = (element: unknown) => (element as HTMLElement | null)?.setAttribute('role', 'button');

/** The role as a property makes a button element, which HTML forbids inside another one. */
export function useButtonRole(role: Role = 'button') {
  const isInsideButton = useContext(InsideButton);
  return isInsideButton && role === 'button' ? { ref: markAsButton } : { role };
}
