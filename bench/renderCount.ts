import type { Page } from 'playwright-core';

/** React's internal node for a component, with only the properties that are necessary to count renders. */
type Fiber = {
  child: Fiber | null;
  sibling: Fiber | null;
  /** The node of the same component before the last update of the page. */
  alternate: Fiber | null;
  flags: number;
  memoizedProps?: { role?: string; route?: { name: string } };
};

type PageGlobals = { renderCount: number; isExcluded: (fiber: Fiber) => boolean };

/**
 * Makes the page count rendered components in its global variable `renderCount`. Call this before the app starts,
 * because React looks for its developer tools when the app starts, and this function replaces them.
 *
 * If `isExcluded` returns true for a component, neither this component nor the components inside it are counted.
 */
export async function startCountingRenders(page: Page, { isExcluded }: Pick<PageGlobals, 'isExcluded'>) {
  // Playwright can't pass functions to the page, so this line adds the function's code.
  await page.addInitScript(`globalThis.isExcluded = ${isExcluded};`);
  await page.addInitScript(() => {
    const globals = Object.assign(globalThis as unknown as PageGlobals, { renderCount: 0 });
    // React sets this bit in the `flags` of each component that it renders.
    const renderedFlag = 1;

    function countRenders(firstSibling: Fiber | null) {
      for (let fiber = firstSibling; fiber; fiber = fiber.sibling) {
        if (globals.isExcluded(fiber)) continue;
        const hasRendered = fiber.flags & renderedFlag;
        if (hasRendered) globals.renderCount += 1;
        // If no component inside `fiber` has rendered, React keeps the child of the previous fiber.
        const previousFiber = fiber.alternate;
        const hasRenderedInside = fiber.child !== previousFiber?.child;
        if (hasRenderedInside) countRenders(fiber.child);
      }
    }

    const developerTools = {
      supportsFiber: true,
      /** React calls this function when it starts, and expects an id. */
      inject: () => 1,
      /** React calls this function after each update of the page. */
      onCommitFiberRoot: (_rendererID: number, root: { current: Fiber }) => countRenders(root.current.child),
    };
    Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: developerTools });
  });
}

export const resetRenderCount = (page: Page) => page.evaluate('renderCount = 0');

export const getRenderCount = (page: Page) => page.evaluate<number>('renderCount');
