import type { ComponentType, ReactNode } from 'react';

/** Puts providers around the content, the first one outermost. */
export function nestProviders(
  providers: readonly ComponentType<{ children: ReactNode }>[],
  content: ReactNode,
): ReactNode {
  let tree = content;
  for (const Provider of [...providers].reverse()) tree = <Provider>{tree}</Provider>;
  return tree;
}
