import { readFile } from 'node:fs/promises';
import type { Context } from 'hono';

import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { drawPortrait } from './portrait.ts';

/** Returns the URL of an emoji drawing, such as "stethoscope". */
export const getPictureURL = (filesOrigin: string, name: string) => `${filesOrigin}/directory/${name}.svg`;

const respondWithSVG = (context: Context, svg: string) =>
  context.body(svg, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' });

/** Draws the badge of a doctor who replies to bookings quickly: a stopwatch with a number of hours. */
const drawReplyTimeBadge = (hours: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">
  <path d="M19 4h10M24 4v6M37 12l3-3" stroke="#736FDC" stroke-width="3.5" stroke-linecap="round"/>
  <circle cx="24" cy="27" r="17" fill="#F1F1FC" stroke="#736FDC" stroke-width="3.5"/>
  <text x="24" y="31.5" font-family="sans-serif" font-size="12" font-weight="bold" text-anchor="middle" fill="#736FDC">${hours}h</text>
</svg>`;

const emojiFolder = new URL('../../../node_modules/fluentui-emoji/icons/flat/', import.meta.url);

/** Adds the pictures of the doctor directory to the file host: portraits, emoji drawings and badges. */
export function addPictureRoutes(sandbox: Sandbox) {
  const fileHost = sandbox.host('files');
  fileHost.get('/portraits/:file', (context) => {
    const usertag = context.req.param('file').replace(/\.svg$/, '');
    const doctor = findDoctor(usertag);
    return doctor ? respondWithSVG(context, drawPortrait(doctor)) : context.notFound();
  });
  fileHost.get('/directory/:file{[a-z0-9-]+\\.svg}', async (context) => {
    const emojiURL = new URL(context.req.param('file'), emojiFolder);
    const svg = await readFile(emojiURL, 'utf8').catch(() => '');
    return svg ? respondWithSVG(context, svg) : context.notFound();
  });
  // The app requests these badges as PNG files. SVG files also work, because browsers ignore the file extension.
  fileHost.get('/badges/:file', (context) => {
    const [, hours] = /^booking-reply-time-(\d{2,3})-hours_t\.png$/.exec(context.req.param('file')) ?? [];
    return hours ? respondWithSVG(context, drawReplyTimeBadge(hours)) : context.notFound();
  });
}
