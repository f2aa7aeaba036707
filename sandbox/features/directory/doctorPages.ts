import { html } from 'hono/html';

import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';

/** The page that a profile shares, and a clinic's announcement. A GET route answers HEAD as well. */
export function doctorPages(sandbox: Sandbox) {
  sandbox.host('site').get('/doc/:tag', (call) => {
    const doctor = findDoctor(call.req.param('tag'));
    if (!doctor) return call.notFound();
    return call.html(html`<!doctype html><title>${doctor.name}</title><h1>${doctor.name}</h1><p>${doctor.description}`);
  });

  sandbox.host('api').get('/api/doctor/:tag/announcement', (call) => {
    const doctor = findDoctor(call.req.param('tag'));
    if (!doctor?.hasAnnouncement) return call.notFound();
    return call.html(html`<!doctype html>
      <meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Clinic announcement</title>
      <div id="announcement" style="font: 15px/1.5 sans-serif; padding: 8px">
        <h3>From the clinic of Dr. ${doctor.lastname}</h3>
        <p>Please come fifteen minutes early, and wear a mask if you have a cough or a fever.</p>
        <p>The clinic is closed on public holidays.</p>
      </div>`);
  });
}
