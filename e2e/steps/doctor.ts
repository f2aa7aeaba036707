import type { ControlClient } from '../../sandbox/controlClient.ts';
import type { JourneyContext } from '../journey.ts';
import { waitForSocket } from './waiting.ts';

type FileType = 'prescription' | 'labRequest' | 'photo' | 'protected';

/** The doctor adds a file to the patient's record, which the token identifies. */
export const sendFile = (sandbox: ControlClient, recordToken: string, fileType: FileType) =>
  sandbox.post<{ uploadid: string }>(`/records/${recordToken}/files`, { kind: fileType });

/**
 * Opens the web page from which a doctor calls the patient, and waits until the app can receive the call. The token
 * identifies the patient's record at this doctor.
 */
export async function openDoctorPage(
  { page, sandboxServer, sandbox }: Pick<JourneyContext, 'page' | 'sandboxServer' | 'sandbox'>,
  recordToken: string,
) {
  const doctorPage = await page.context().newPage();
  // Make the page believe that there is no camera. Then it shows a drawing of the doctor in the video call.
  await doctorPage.addInitScript('navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error("No camera."))');
  await doctorPage.goto(`${sandboxServer.getOrigin('site')}/consulting-room?token=${recordToken}`);
  await waitForSocket(sandbox, recordToken);
  return doctorPage;
}
