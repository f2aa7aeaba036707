import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome'];

/** The browser named by the setting CHROMIUM, else the first one on the PATH. */
function findBrowser(): string {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const found = process.env.CHROMIUM ?? names.flatMap((name) => folders.map((at) => join(at, name))).find(existsSync);
  if (!found) throw new Error('No Chromium on the PATH: install it, or name it in the setting CHROMIUM.');
  if (!existsSync(found)) throw new Error(`The setting CHROMIUM names no file: "${found}".`);
  return found;
}

const options = [
  '--disable-gpu',
  // A camera and a microphone, for the journeys that grant them.
  '--use-fake-device-for-media-stream',
  // Two pages of a call find each other without a network.
  '--allow-loopback-in-peer-connection',
  '--disable-background-networking',
  // While somebody watches it, a browser reads all code once more at the first failure, even a caught one. Not so here.
  '--js-flags=--no-enable-lazy-source-positions',
];

/** Whether somebody watches, as the setting VISIBLE says. */
export const isVisible = Boolean(process.env.VISIBLE);

export const openBrowser = async (headless = !isVisible): Promise<Browser> =>
  chromium.launch({ executablePath: findBrowser(), args: options, headless });

/** A phone of middling size, or as wide as the setting PHONE_WIDTH says, where it is used. */
export const phone = {
  viewport: { width: Number(process.env.PHONE_WIDTH) || 360, height: 740 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'en-PH',
  timezoneId: 'Asia/Manila',
};
