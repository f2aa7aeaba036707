import type { ScreenshotOutcome } from './screenshot.types';

/** Saves a picture of a view. A browser has no albums: it downloads the picture under the album's name. */
export async function saveScreenshot(view: unknown, album: string): Promise<ScreenshotOutcome> {
  const { default: draw } = await import('html2canvas-pro');
  const canvas = await draw(view as HTMLElement, { useCORS: true, logging: false });
  Object.assign(document.createElement('a'), { href: canvas.toDataURL(), download: `${album}.png` }).click();
  return 'saved';
}
