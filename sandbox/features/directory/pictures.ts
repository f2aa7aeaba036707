import { readFile } from 'node:fs/promises';
import type { Context } from 'hono';

import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { portraitOf } from './portrait.ts';

export const getPictureURL = (filesOrigin: string, name: string) => `${filesOrigin}/directory/${name}.svg`;

const svg = (call: Context, drawing: string) =>
  call.body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' });

const replyTimeBadge = (hours: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">
  <path d="M19 4h10M24 4v6M37 12l3-3" stroke="#736FDC" stroke-width="3.5" stroke-linecap="round"/>
  <circle cx="24" cy="27" r="17" fill="#F1F1FC" stroke="#736FDC" stroke-width="3.5"/>
  <text x="24" y="31.5" font-family="sans-serif" font-size="12" font-weight="bold" text-anchor="middle" fill="#736FDC">${hours}h</text>
</svg>`;

const emojiFolder = new URL('../../../node_modules/fluentui-emoji/icons/flat/', import.meta.url);

/** Portraits, badges and the pictures of the directory's tiles, on the file host. */
export function pictureRoutes(sandbox: Sandbox) {
  const files = sandbox.host('files');
  files.get('/portraits/:file', (call) => {
    const doctor = findDoctor(call.req.param('file').replace(/\.svg$/, ''));
    return doctor ? svg(call, portraitOf(doctor)) : call.notFound();
  });
  files.get('/directory/:file{[a-z0-9-]+\\.svg}', async (call) => {
    const drawing = await readFile(new URL(call.req.param('file'), emojiFolder), 'utf8').catch(() => '');
    return drawing ? svg(call, drawing) : call.notFound();
  });
  files.get('/badges/:file', (call) => {
    const [, hours] = /^booking-reply-time-(\d{2,3})-hours_t\.png$/.exec(call.req.param('file')) ?? [];
    return hours ? svg(call, replyTimeBadge(hours)) : call.notFound();
  });
}
