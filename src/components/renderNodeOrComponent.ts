import { type ComponentType, createElement, isValidElement, type ReactNode } from 'react';

/** Draws what was given ready to draw, or as a component, which then gets the properties. */
export function renderNodeOrComponent<Props extends object>(
  given: ReactNode | ComponentType<Props>,
  props: Props,
): ReactNode {
  return isReactNode(given) ? given : createElement(given, props);
}

const isReactNode = (given: unknown): given is ReactNode =>
  !given || isValidElement(given) || !['function', 'object'].includes(typeof given);
