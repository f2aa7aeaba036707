import { Sandbox } from '../../sandbox/sandbox.ts';
import { build } from '../build.ts';
import type { Bench, Result } from '../measure.ts';

type Bundler = { __r: { getModules(): Map<number, { isInitialized: boolean; verboseName: string }> } };

/** Screens load when they are first opened, so only the first one's code may run at start. */
export async function measure({ browser }: Bench): Promise<Result[]> {
  // Only a development build can tell which of its files have run.
  const sandbox = new Sandbox(build('development', { entry: 'index.ts', isDevelopment: true }));
  await sandbox.start(0);
  const page = await browser.newPage();
  await page.goto(sandbox.origin('app'));
  await page.getByRole('button').first().waitFor();
  const files = await page.evaluate(() =>
    [...(globalThis as unknown as Bundler).__r.getModules().values()]
      .filter(({ isInitialized }) => isInitialized)
      .map(({ verboseName }) => verboseName),
  );
  await page.close();
  await sandbox.stop();

  const screens = new Set(files.flatMap((file) => /^src\/modules\/.*\/screens\/[^/]+/.exec(file) ?? []));
  return [{ what: 'Screens whose code runs at start', measured: screens.size, budget: 1 }];
}
