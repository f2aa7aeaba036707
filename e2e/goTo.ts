import type { Page } from 'playwright-core';

type Navigation = {
  navigate: (name: string, params?: object) => void;
  isReady?: () => boolean;
  getRootState: () => { routeNames: string[] };
};
type Fiber = { child?: Fiber; sibling?: Fiber; memoizedProps?: { value?: Navigation }; stateNode?: { current: Fiber } };

/** The app offers no way in from outside, so this finds its navigation in what React has drawn. */
export async function goTo(page: Page, name: string, params?: object): Promise<void> {
  const isKnown = await page.waitForFunction(
    (route) => {
      const find = (fiber?: Fiber): Navigation | undefined => {
        if (!fiber) return;
        const value = fiber.memoizedProps?.value;
        return value?.isReady?.() ? value : (find(fiber.child) ?? find(fiber.sibling));
      };
      const root = Object.entries(document.getElementById('root') ?? {}).find(([key]) =>
        key.includes('reactContainer'),
      );
      const navigation = find((root?.[1] as Fiber | undefined)?.stateNode?.current);
      if (!navigation) return;
      if (!navigation.getRootState().routeNames.includes(route.name)) return 'no';
      navigation.navigate(route.name, route.params);
      return 'yes';
    },
    { name, params },
  );
  if ((await isKnown.jsonValue()) === 'no') throw new Error(`The app has no route "${name}" for this visitor.`);
}
