import type { ComponentType, ReactNode } from 'react';

/** Wraps the content in all providers. The first provider is the outermost one. */
export function nestProviders(
  providers: readonly ComponentType<{ children: ReactNode }>[],
  content: ReactNode,
): ReactNode {
  let wrappedContent = content;
  for (const Provider of [...providers].reverse()) wrappedContent = <Provider>{wrappedContent}</Provider>;
  return wrappedContent;
}
