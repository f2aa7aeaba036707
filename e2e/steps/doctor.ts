import type { JourneyContext } from '../journey.ts';
import { waitForSocket } from './waiting.ts';

type FileType = 'prescription' | 'labRequest' | 'photo' | 'protected';

/** The doctor adds a file to the patient's record, which the token identifies. */
export const sendFile = (sandbox: JourneyContext['sandbox'], recordToken: string, fileType: FileType) =>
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
  // Without a camera, the page simulates one with a drawing of the doctor.
  await doctorPage.addInitScript('navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error("No camera."))');
  await doctorPage.goto(`${sandboxServer.getOrigin('site')}/consulting-room?token=${recordToken}`);
  await waitForSocket(sandbox, recordToken);
  return doctorPage;
}
