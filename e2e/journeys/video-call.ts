/*
 * Runs a call between two real pages, the patient's and the doctor's, and checks what each one
 * receives. A script that is injected into the pages records their media tracks and connections in
 * globals, and the helpers read those globals to measure sound and to see whether the camera is
 * released. The journey first covers a declined and an abandoned call, then a full call with
 * muting, switching cameras, leaving, returning and chat. The doctor's hang-up comes last, because
 * it removes the button that leads back to the call.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { type JourneyContext, screenshotFolder } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { openDoctorPage } from '../steps/doctor.ts';
import { waitForPageCondition, waitForVideo } from '../steps/waiting.ts';

/** In milliseconds. The simulated microphone beeps once a second, so a beep always falls into this time. */
const listeningTime = 1600;

/**
 * Runs in each page. Creates two global variables: `tracks` contains the cameras and microphones that the page has
 * opened, and `peers` contains its calls.
 */
const observeCallsScript = `{
  const tracks = (globalThis.tracks = []);
  const peers = (globalThis.peers = []);
  const getUserMedia = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = async (constraints) => {
    const stream = await getUserMedia(constraints);
    tracks.push(...stream.getTracks());
    return stream;
  };
  globalThis.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(configuration) {
      super(configuration);
      peers.push(this);
    }
  };
}`;

/** Returns the browser's statistics of the page's latest call. `observeCallsScript` creates `peers`. */
const getCallStatistics = (page: Page) =>
  page.evaluate<Record<string, unknown>[]>('peers.at(-1).getStats().then((report) => [...report.values()])');

/** Returns the energy of all sound that the page has received since the start of the current call. */
async function getTotalSoundEnergy(page: Page) {
  const statistics = await getCallStatistics(page);
  const receivedAudio = statistics.find(({ type, kind }) => type === 'inbound-rtp' && kind === 'audio');
  // Before any audio has arrived there is no such entry, and the result is NaN. Both comparisons
  // in `waitForAudio` are false for NaN, so the caller simply tries again.
  return Number(receivedAudio?.totalAudioEnergy);
}

/** Waits until the page receives sound or silence in the current call. */
async function waitForAudio(page: Page, expected: 'sound' | 'silence') {
  // Energy between the two limits counts as neither sound nor silence, and leads to another
  // attempt.
  const minEnergyOfSound = 1e-4;
  const maxEnergyOfSilence = 1e-6;
  // Ten attempts of 1.6 seconds give the sound about 16 seconds to start or stop.
  for (let attempt = 0; attempt < 10; attempt++) {
    const energyBefore = await getTotalSoundEnergy(page);
    await page.waitForTimeout(listeningTime);
    const energyAfter = await getTotalSoundEnergy(page);
    // The browser's total only grows during a call, so the difference is what arrived while
    // listening. If the total rises from 0.0300 to 0.0305, the difference of 0.0005 is sound; an
    // unchanged total gives 0, which is silence.
    const receivedEnergy = energyAfter - energyBefore;
    const isAsExpected = expected === 'sound' ? receivedEnergy > minEnergyOfSound : receivedEnergy < maxEnergyOfSilence;
    if (isAsExpected) return;
  }
  throw new Error(`The page receives no ${expected}.`);
}

/** A patient and a doctor have a video call, and must see and hear each other. */
export default async function callDoctor(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText, waitForHome, pickFile } = createBasicSteps(page);
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const ongoingCall = page.getByRole('button', { name: /Ongoing call with/ });
  // The condition is a string because `tracks` exists only as a global of the page. `every` is
  // also true for an empty list, so this is meaningful only after the page has opened its camera.
  const waitUntilCameraIsOff = () =>
    waitForPageCondition(
      page,
      'camera and microphone are off',
      'tracks.every((track) => track.readyState === "ended")',
    );
  const endCall = async () => {
    await press('End call');
    await press('Yes, leave');
  };
  await page.context().grantPermissions(['camera', 'microphone']);
  // An init script affects only documents that load after it was added, so this must come before
  // the app starts. Otherwise the app could use the browser's own functions, and nothing would be
  // recorded.
  await page.context().addInitScript(observeCallsScript);
  await startSignedIn(account);
  await waitForHome();
  const doctorPage = await openDoctorPage(journey, recordToken);
  const { press: pressAsDoctor } = createBasicSteps(doctorPage);
  // Let the first request for the video room fail. The doctor's page must then send the request again.
  await doctorPage.route('**/sessions/*/video', (route) => route.abort(), { times: 1 });

  beginStep('The doctor calls, and the patient declines');
  await pressAsDoctor('Ring');
  await waitForText('is calling...');
  await takeScreenshot('1-ringing');
  await press('Decline');
  await doctorPage.getByText('The patient has declined.').waitFor();
  // Declining or leaving doesn't end the call for the patient: this button stays as the way back,
  // until the doctor hangs up.
  await ongoingCall.waitFor();

  beginStep('The patient answers later, and leaves while the doctor is absent');
  await sandbox.post(`/sessions/${recordToken}`, { absent: true });
  await press('Answer');
  await waitForText(/Waiting for doctor/);
  await endCall();
  await ongoingCall.waitFor();

  beginStep('The doctor calls again, and both see and hear each other');
  await pressAsDoctor('Ring');
  await press('Answer');
  await waitForVideo(page, 'Your doctor’s camera', 'a picture');
  await waitForVideo(doctorPage, 'The patient', 'a picture');
  // Both directions are measured at the same time, so the listening periods overlap instead of
  // adding up.
  await Promise.all([waitForAudio(page, 'sound'), waitForAudio(doctorPage, 'sound')]);

  beginStep('The call uses no connection to another machine');
  const statistics = await getCallStatistics(page);
  const remoteAddresses = statistics.filter(({ type }) => type === 'remote-candidate').map(({ address }) => address);
  const foreignAddresses = remoteAddresses.filter((address) => address && address !== '127.0.0.1' && address !== '::1');
  assert.deepEqual(foreignAddresses, []);
  await takeScreenshot('2-call');

  beginStep('The patient and the doctor turn their cameras and microphones off');
  await press('Mute');
  await press('Turn camera off');
  await waitForVideo(doctorPage, 'The patient', 'black');
  await waitForAudio(doctorPage, 'silence');
  await pressAsDoctor('Camera off');
  await pressAsDoctor('Mute');
  await page.getByRole('img', { name: 'Muted' }).waitFor();
  await takeScreenshot('3-switched-off');

  beginStep('Both turn their cameras on again, and the patient switches to the other camera');
  await press('Unmute');
  await press('Turn camera on');
  // The same button as before is pressed again, so its name stays "Camera off" while it works as a
  // switch in both directions.
  await pressAsDoctor('Camera off');
  await press('Switch camera');
  await waitForVideo(doctorPage, 'The patient', 'a picture');
  await waitForAudio(doctorPage, 'sound');

  beginStep('The patient leaves the call, which turns the camera off, and returns to it');
  await endCall();
  // Leaving must stop the tracks themselves, not just hide the picture, so the wait looks at their
  // state.
  await waitUntilCameraIsOff();
  await ongoingCall.click();
  await waitForVideo(page, 'Your doctor’s camera', 'a picture');

  beginStep('The doctor asks for a photo in the chat of the call, and the patient sends one');
  await doctorPage.getByLabel('Message').fill('Please show me the rash.');
  await pressAsDoctor('Send');
  await press('Messages, 1 unread');
  await waitForText('Please show me the rash.');
  await press('Attach a file');
  await pickFile('Photos', 'sandbox/samples/photo.jpg');
  await page.getByRole('button', { name: 'remove' }).waitFor();
  await page.getByRole('textbox', { name: 'Message' }).fill('Here it is.');
  await press('Send');
  await doctorPage.getByRole('link').waitFor();
  await doctorPage.getByText('Here it is.').waitFor();
  await takeScreenshot('4-chat');
  await doctorPage.screenshot({ path: `${screenshotFolder}video-call-5-doctor.png` });

  beginStep('The doctor ends the call, which closes the chat and turns the camera off');
  await pressAsDoctor('Hang up');
  // The open chat must disappear without any action by the patient.
  await page.getByRole('textbox', { name: 'Message' }).waitFor({ state: 'detached' });
  await waitForHome();
  await ongoingCall.waitFor({ state: 'detached' });
  await waitUntilCameraIsOff();
}
