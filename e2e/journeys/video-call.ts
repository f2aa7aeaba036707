import { strict as assert } from 'node:assert';
import type { Page } from 'playwright-core';

import { type Journey, pictures } from '../journey.ts';
import { openConsultingRoom, shows } from '../steps/call.ts';

/** Notes every device that a page opens, and every connection. */
const watchMedia = `{
  const [tracks, peers] = [(globalThis.tracks = []), (globalThis.peers = [])];
  const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = (wish) => open(wish).then((stream) => (tracks.push(...stream.getTracks()), stream));
  globalThis.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(settings) { super(settings); peers.push(this); }
  };
}`;

const statsOf = (page: Page) =>
  page.evaluate<Record<string, unknown>[]>('peers.at(-1).getStats().then((report) => [...report.values()])');

/** Listens for a beep's length and more, until what arrives is as expected. */
async function hears(page: Page, what: 'sound' | 'silence') {
  const energy = async () =>
    Number(
      (await statsOf(page)).find(({ type, kind }) => type === 'inbound-rtp' && kind === 'audio')?.totalAudioEnergy,
    );
  for (let tries = 0; tries < 10; tries++) {
    const before = await energy();
    await page.waitForTimeout(1600);
    const gained = (await energy()) - before;
    if (what === 'sound' ? gained > 1e-4 : gained < 1e-6) return;
  }
  throw new Error(`No ${what} arrives.`);
}

/** A consultation between the app and the doctor's page, judged by the pictures and the sound that arrive. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const press = (name: string | RegExp, on = page) => on.getByRole('button', { name, exact: true }).click();
  const account = await control.newAccount();
  const { token } = account.records.own;
  const devicesAreOff = () => page.waitForFunction('tracks.every((track) => track.readyState === "ended")');
  await page.context().grantPermissions(['camera', 'microphone']);
  await page.context().addInitScript(watchMedia);
  await start(account);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();

  const doctor = await openConsultingRoom({ page, sandbox, control }, token);
  // The doctor's first try to enter the room fails.
  await doctor.route('**/sessions/*/video', (request) => request.abort(), { times: 1 });

  await press('Ring', doctor);
  await page.getByText('is calling...').waitFor();
  await picture('1-ringing');
  await press('Decline');
  await doctor.getByText('The patient has declined.').waitFor();
  await page.getByRole('button', { name: /Ongoing call with/ }).waitFor();
  // The buttons work while the patient waits, too.
  await control.post(`/sessions/${token}`, { absent: true });
  await press('Answer');
  await page.getByText(/Waiting for doctor/).waitFor();
  await press('End call');
  await press('Yes, leave');
  await page.getByRole('button', { name: /Ongoing call with/ }).waitFor();
  await press('Ring', doctor);
  await press('Answer');
  await shows(page, 'Your doctor’s camera', 'a picture');
  await shows(doctor, 'The patient', 'a picture');
  await Promise.all([hears(page, 'sound'), hears(doctor, 'sound')]);
  const strangers = (await statsOf(page)).filter(({ type }) => type === 'remote-candidate');
  assert.deepEqual(
    strangers.filter(({ address }) => address && address !== '127.0.0.1' && address !== '::1'),
    [],
  );
  await picture('2-call');

  await press('Mute');
  await press('Turn camera off');
  await shows(doctor, 'The patient', 'black');
  await hears(doctor, 'silence');
  await press('Camera off', doctor);
  await press('Mute', doctor);
  await page.getByRole('img', { name: 'Muted' }).waitFor();
  await picture('3-switched-off');
  await press('Unmute');
  await press('Turn camera on');
  await press('Camera off', doctor);
  await press('Switch camera');
  await shows(doctor, 'The patient', 'a picture');
  await hears(doctor, 'sound');

  await press('End call');
  await press('Yes, leave');
  await devicesAreOff();
  await press(/Ongoing call with/);
  await shows(page, 'Your doctor’s camera', 'a picture');

  await doctor.getByLabel('Message').fill('Please show me the rash.');
  await press('Send', doctor);
  await press('Messages, 1 unread');
  await page.getByText('Please show me the rash.').waitFor();
  await press('Attach a file');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photos')]);
  await chooser.setFiles(`${import.meta.dirname}/../../sandbox/samples/photo.jpg`);
  await page.getByRole('button', { name: 'remove' }).waitFor();
  await page.getByRole('textbox', { name: 'Message' }).fill('Here it is.');
  await press('Send');
  await doctor.getByRole('link').waitFor();
  await doctor.getByText('Here it is.').waitFor();
  await picture('4-chat');
  await doctor.screenshot({ path: `${pictures}video-call-5-doctor.png` });

  await press('Hang up', doctor);
  await page.getByRole('textbox', { name: 'Message' }).waitFor({ state: 'detached' });
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await page.getByRole('button', { name: /Ongoing call with/ }).waitFor({ state: 'detached' });
  await devicesAreOff();
}
