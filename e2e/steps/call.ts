/*
 * Opens a doctor's page in the app's browser context, and tells from a video's pixels whether it
 * shows a picture or black.
 */
import type { Page } from 'playwright-core';

import type { Journey } from '../journey.ts';
import { joined } from './waiting.ts';

/** The doctor's page, once the app of this record can be rung from it. */
export async function openConsultingRoom(
  { page, sandbox, control }: Pick<Journey, 'page' | 'sandbox' | 'control'>,
  token: string,
) {
  const doctor = await page.context().newPage();
  // This doctor has no camera, and is drawn.
  await doctor.addInitScript('navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error("No camera."))');
  // An init script only affects later navigations, so it has to be added before this one.
  await doctor.goto(`${sandbox.origin('site')}/consulting-room?token=${token}`);
  await joined(control, token);
  return doctor;
}

/**
 * One red, green or blue value above 40 in the 8 × 8 copy counts as a picture. A video that is
 * missing or has no size yet satisfies neither expectation.
 */
export const shows = (page: Page, label: string, what: 'a picture' | 'black') =>
  page.waitForFunction(
    `(() => {
      const video = document.querySelector('video[aria-label="${label}"]');
      if (!video?.videoWidth) return false;
      const pen = new OffscreenCanvas(8, 8).getContext('2d');
      pen.drawImage(video, 0, 0, 8, 8);
      const isLit = pen.getImageData(0, 0, 8, 8).data.some((value, place) => place % 4 < 3 && value > 40);
      return isLit === ${what === 'a picture'};
    })()`,
    undefined,
    { polling: 200 },
  );
