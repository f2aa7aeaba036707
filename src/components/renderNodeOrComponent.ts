/*
 * Lets a prop accept either finished content or a component, which is then rendered with the given
 * props.
 */
import { type ComponentType, createElement, isValidElement, type ReactNode } from 'react';

export function renderNodeOrComponent<Props extends object>(
  nodeOrComponent: ReactNode | ComponentType<Props>,
  props: Props,
): ReactNode {
  return isReactNode(nodeOrComponent) ? nodeOrComponent : createElement(nodeOrComponent, props);
}

function isReactNode(value: unknown): value is ReactNode {
  // Empty values such as `null`, `''` and `0` are returned unchanged, never passed to
  // `createElement`.
  if (!value || isValidElement(value)) return true;
  // Components are functions, or objects if they are wrapped in `memo`.
  const isComponent = typeof value === 'function' || typeof value === 'object';
  return !isComponent;
}
