import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const browserNames = ['chromium', 'chromium-browser', 'google-chrome'];

/** Returns the path of the browser: the environment variable CHROMIUM, or else the first browser on the PATH. */
function findBrowser(): string {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const possiblePaths = browserNames.flatMap((name) => folders.map((folder) => join(folder, name)));
  const browserPath = process.env.CHROMIUM ?? possiblePaths.find(existsSync);
  if (!browserPath) {
    throw new Error('No Chromium on the PATH. Install it, or set the environment variable CHROMIUM to its path.');
  }
  if (!existsSync(browserPath)) {
    throw new Error(`The environment variable CHROMIUM contains a path that doesn't exist: "${browserPath}".`);
  }
  return browserPath;
}

const browserOptions = [
  '--disable-gpu',
  '--use-fake-device-for-media-stream',
  // Lets two pages on this machine make a video call without a network.
  '--allow-loopback-in-peer-connection',
  '--disable-background-networking',
  // While Playwright is connected, even a caught error makes the browser parse all code again. This option prevents
  // that delay.
  '--js-flags=--no-enable-lazy-source-positions',
];

/** If the environment variable VISIBLE has any value, the browser shows its window. */
export const isBrowserVisible = Boolean(process.env.VISIBLE);

export const openBrowser = async (headless = !isBrowserVisible): Promise<Browser> =>
  chromium.launch({ executablePath: findBrowser(), args: browserOptions, headless });

/** A phone of average size. The environment variable PHONE_WIDTH changes its width. */
export const phoneOptions = {
  viewport: { width: Number(process.env.PHONE_WIDTH) || 360, height: 740 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'en-PH',
  timezoneId: 'Asia/Manila',
};
