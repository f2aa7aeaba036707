import type { Page } from 'playwright-core';

/** The part of React Navigation's navigation object that `goTo` uses. */
type Navigation = {
  navigate: (routeName: string, params?: object) => void;
  isReady?: () => boolean;
  getRootState: () => { routeNames: string[] };
};

/** A node of React's internal component tree, with only the properties that `goTo` uses. */
type Fiber = { child?: Fiber; sibling?: Fiber; memoizedProps?: { value?: Navigation }; stateNode?: { current: Fiber } };

/**
 * Opens a screen by its route name. The app doesn't export its navigation object, so this function searches React's
 * component tree for the object.
 */
export async function goTo(page: Page, routeName: string, params?: object): Promise<void> {
  // Playwright calls this function in the page again and again, until it returns a value.
  const outcomeHandle = await page.waitForFunction(
    (route) => {
      const findNavigation = (fiber?: Fiber): Navigation | undefined => {
        if (!fiber) return;
        const contextValue = fiber.memoizedProps?.value;
        // Of all context values, only the navigation object has a method `isReady`.
        if (contextValue?.isReady?.()) return contextValue;
        return findNavigation(fiber.child) ?? findNavigation(fiber.sibling);
      };
      const rootElement = document.getElementById('root') ?? {};
      // React stores its component tree in a property of the root element. The property's name has a random suffix.
      const containerKey = Object.keys(rootElement).find((key) => key.includes('reactContainer')) ?? '';
      const initialRootFiber = Reflect.get(rootElement, containerKey) as Fiber | undefined;
      // React keeps two versions of the tree. `current` is the root of the version that is on the screen.
      const currentRootFiber = initialRootFiber?.stateNode?.current;
      const navigation = findNavigation(currentRootFiber);
      const isAppStarting = !navigation;
      if (isAppStarting) return undefined;

      if (!navigation.getRootState().routeNames.includes(route.name)) return 'unknown route';
      navigation.navigate(route.name, route.params);
      return 'opened';
    },
    { name: routeName, params },
  );
  if ((await outcomeHandle.jsonValue()) === 'unknown route') {
    throw new Error(`The app has no route "${routeName}" now. Some routes exist only before or after the sign-in.`);
  }
}
