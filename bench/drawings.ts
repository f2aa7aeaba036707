import type { Page } from 'playwright-core';

/**
 * Has the page count in `redrawn` the components that are drawn, as React tells its developer tools; all but those at
 * and below a `fiber` for which the condition holds. To be called before the app starts.
 */
export const countDrawings = (page: Page, except: string) =>
  page.addInitScript(`globalThis.redrawn = 0;
globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberRoot(_, root) {
    const walk = (fiber) => {
      for (; fiber; fiber = fiber.sibling) {
        if (${except}) continue;
        const performedWork = fiber.flags & 1;
        if (performedWork) globalThis.redrawn += 1;
        if (fiber.child !== fiber.alternate?.child) walk(fiber.child);
      }
    };
    walk(root.current.child);
  },
};`);
