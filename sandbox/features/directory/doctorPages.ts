import { html } from 'hono/html';

import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';

/** Adds the public page of each doctor, and the announcements that some clinics show in the app. */
export function addDoctorPages(sandbox: Sandbox) {
  sandbox.host('site').get('/doc/:tag', (context) => {
    const usertag = context.req.param('tag');
    const doctor = findDoctor(usertag);
    if (!doctor) return context.notFound();
    const { name, description } = doctor;
    return context.html(html`<!doctype html><title>${name}</title><h1>${name}</h1><p>${description}`);
  });

  // The app first checks with a HEAD request whether the clinic has an announcement. A GET route also handles HEAD.
  sandbox.host('api').get('/api/doctor/:tag/announcement', (context) => {
    const usertag = context.req.param('tag');
    const doctor = findDoctor(usertag);
    if (!doctor?.hasAnnouncement) return context.notFound();
    return context.html(html`<!doctype html>
      <meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Clinic announcement</title>
      <div id="announcement" style="font: 15px/1.5 sans-serif; padding: 8px">
        <h3>From the clinic of Dr. ${doctor.lastname}</h3>
        <p>Please come fifteen minutes early, and wear a mask if you have a cough or a fever.</p>
        <p>The clinic is closed on public holidays.</p>
      </div>`);
  });
}
