import { Sandbox } from '../../sandbox/sandbox.ts';
import { buildApp } from '../buildApp.ts';
import type { MeasureContext, Result } from '../measure.ts';

/** In a development build, the bundler's module loader is the global variable `__r`. */
type PageGlobals = { __r: { getModules(): Map<number, { isInitialized: boolean; verboseName: string }> } };

/**
 * Counts the screens whose code runs when the app starts. Each of them slows the start down, so only the code of the
 * first screen should run.
 */
export async function measure({ browser }: MeasureContext): Promise<Result[]> {
  // Only a development build knows which files have run.
  const sandbox = new Sandbox(buildApp('development', { entryFile: 'index.ts', isDevelopment: true }));
  await sandbox.start();
  const page = await browser.newPage();
  await page.goto(sandbox.getOrigin('app'));
  await page.getByRole('button').first().waitFor();
  const executedFiles = await page.evaluate(() => {
    const { __r: moduleLoader } = globalThis as unknown as PageGlobals;
    const modules = [...moduleLoader.getModules().values()];
    return modules.filter(({ isInitialized }) => isInitialized).map(({ verboseName }) => verboseName);
  });
  await page.close();
  await sandbox.stop();

  const screenFolders = executedFiles.map((file) => /^src\/modules\/.*\/screens\/[^/]+/.exec(file)?.[0]);
  const executedScreens = new Set(screenFolders.filter((folder) => folder !== undefined));
  return [{ description: 'Screens whose code runs at the start', value: executedScreens.size, budget: 1 }];
}
