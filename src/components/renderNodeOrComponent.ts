import { type ComponentType, createElement, isValidElement, type ReactNode } from 'react';

export function renderNodeOrComponent<Props extends object>(
  nodeOrComponent: ReactNode | ComponentType<Props>,
  props: Props,
): ReactNode {
  return isReactNode(nodeOrComponent) ? nodeOrComponent : createElement(nodeOrComponent, props);
}

function isReactNode(value: unknown): value is ReactNode {
  // A component is a function, or an object if it is wrapped in `memo`.
  const canBeComponent = typeof value === 'function' || typeof value === 'object';
  return !value || isValidElement(value) || !canBeComponent;
}
