import type { Page } from 'playwright-core';

/**
 * Makes the page count rendered components in its global variable `renderCount`. Call this before the app starts,
 * because React looks for its developer tools when the app starts, and this function replaces them.
 *
 * `exclusionCondition` is JavaScript code with a condition for `fiber`, React's internal data of a component.
 * Components for which the condition is true are not counted, nor are the components inside them.
 */
export const startCountingRenders = (page: Page, { exclusionCondition }: { exclusionCondition: string }) =>
  page.addInitScript(`globalThis.renderCount = 0;
globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberRoot(_, root) {
    const countComponentAndSiblings = (firstFiber) => {
      for (let fiber = firstFiber; fiber; fiber = fiber.sibling) {
        const isExcluded = ${exclusionCondition};
        if (isExcluded) continue;
        const hasRendered = fiber.flags & 1;
        if (hasRendered) globalThis.renderCount += 1;
        // If nothing inside a component has rendered, React reuses the children of the previous render (\`alternate\`).
        const hasChangedChildren = fiber.child !== fiber.alternate?.child;
        if (hasChangedChildren) countComponentAndSiblings(fiber.child);
      }
    };
    countComponentAndSiblings(root.current.child);
  },
};`);

export const resetRenderCount = (page: Page) => page.evaluate('renderCount = 0');

export const getRenderCount = (page: Page) => page.evaluate<number>('renderCount');
