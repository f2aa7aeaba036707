/*
 * Opens the chat screen as a signed-in user and checks what the cards show and which routes their
 * buttons open. Most tests add a message directly through `openChat`, which builds it from a few
 * file fields. The test for shared material opens an empty chat instead and lets the sandbox
 * create the message, so that the fetching of the material is covered too.
 */
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { fireEvent, screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { Files } from '@/modules/files/slice';
import { ScreenNames as ViewerScreenNames } from '@/modules/viewers/routeNames';

import { channelIDCreator } from '../../channels';
import type { ChatItem } from '../../chatItem';
import { ScreenNames } from '../../routeNames';
import { updateOrAddMessage } from '../../updateOrAddMessage';

/** Opens the chat with a clinic. If there are `fileFields`, the chat contains a message with such a file. */
async function openChat(fileFields?: ChatItem) {
  const { token } = (await signIn()).records.daughters;
  const received = new Date().toISOString();
  // `fileFields` comes last so that a test can replace the defaults, as the picture test does with
  // its own `uploadid`.
  const message = { msgtype: 'file', sender: 'doctor', uploadid: 'a.pdf', received, ...fileFields };
  if (fileFields) updateOrAddMessage(message, channelIDCreator.combined(token));
  openRoute(ScreenNames.ChatScreen, { selectedToken: token });
  await screen.findByLabelText('Message');
  return token;
}

const sensorProgramme = { programid: '64955dffa01dccef1b315d33', coupontype: 'programinvite' };
function createPrescription(couponStatus: string, couponAgeDays: number, otherCouponFields = {}) {
  // A day has 86,400,000 milliseconds, so an age of 2 gives a date 48 hours ago. Dates relative to
  // now keep the expiry cases valid whenever the tests run.
  const issuedate = new Date(Date.now() - couponAgeDays * 86_400_000).toISOString();
  const coupon = { status: couponStatus, name: 'Sample', issuedate, ...otherCouponFields };
  return { pagetype: 'prescription', coupons: [coupon] };
}
const partnerLabRequest = { pagetype: 'labtest', partnercode: 'variro', endorsementid: '1' };

// Each row has the file's fields, a text that must appear and a text that must not. The countdown
// for an age of 2 days reads 11 days and 23 hours, not 12 days, because some time passes before it
// renders. The `s` flag lets `.` also match line breaks in the invitation.
it.each([
  [createPrescription('archived', 2), /Sent a Prescription/, /Sample/],
  [createPrescription('issued', 2), /Claim Sample by .*11Days23Hours.*Hurry and claim it!/, /Sent a Prescription/],
  [createPrescription('issued', 15), /Expired0Days.*has expired/, /Claim Sample/],
  [createPrescription('availed', 20), /Claimed.*has been claimed!/, /Days/],
  [createPrescription('issued', 3, sensorProgramme), /Join the MyFreeStyle Program.*Sent a Prescription/s, /Sample/],
  [createPrescription('redeemed', 3, sensorProgramme), /Sent a Prescription/, /Join/],
  [{ ...partnerLabRequest, endorsementid: '' }, /Sent a Lab Request/, /Coupon/],
])('shows the file %j with %s and without %s', async (fileFields, expectedText, hiddenText) => {
  await openChat(fileFields);
  await waitFor(() => expect(screen.getByRole('log').textContent).toMatch(expectedText));
  // Checked only after the expected text has appeared. Earlier, the hidden text could be missing
  // simply because the card wasn't rendered yet.
  expect(screen.getByRole('log').textContent).not.toMatch(hiddenText);
});

// The first row shows that an expired coupon changes the label but still opens the order form. The
// last two rows differ only in `orderid`, which switches from a new booking to the existing one.
it.each([
  [createPrescription('issued', 15), 'Expired', 'FormScreen', { formType: 'MedicineOrders' }],
  [
    createPrescription('issued', 3, sensorProgramme),
    /^Sign Up/,
    'Screen__DudezeProgramDetails',
    { coupon: { fileid: 'a.pdf' } },
  ],
  [
    partnerLabRequest,
    'Book a Lab Test',
    'FormScreen',
    { formType: 'Services__HomeService', __analyticsSource: 'chat' },
  ],
  [
    { ...partnerLabRequest, orderid: '7' },
    'View Lab Booking',
    'Flow__MedicineOrders/LabOrderDetails',
    { orderid: '7' },
  ],
])('for the file %j, a press on %s opens %s', async (fileFields, buttonText, routeName, params) => {
  setFlags({ app_vxpharmacyv35: false });
  await openChat(fileFields);
  fireEvent.click(await screen.findByText(buttonText));
  await waitForRoute(routeName, params);
});

it('opens a prescription with the coupons of the message if the stored file is older', async () => {
  // Both copies share the id 'a.pdf' but differ in the coupon's status, so the route's parameters
  // reveal which copy was opened.
  const storedFile = { ...createPrescription('issued', 2), uploadid: 'a.pdf' };
  store.dispatch(Files.addCache({ token: 'T', type: 'session', pairvalue: { 'a.pdf': storedFile } }));
  await openChat(createPrescription('availed_max', 2));
  fireEvent.click(await screen.findByText(/^Prescription/));
  await waitForRoute(ViewerScreenNames.FileViewer, { coupons: [{ status: 'availed_max' }] });
});

it('fetches the author of a shared material once, and opens the material', async () => {
  const token = await openChat();
  // The new message has to reach the open chat, so the material is created only after the sandbox
  // lists this chat's token as joined.
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
  const { msgid } = await sandbox.post<{ msgid: string }>(`/records/${token}/materials`, { material: 'bloodPressure' });
  await screen.findByText(/^By Dr\./);
  screen.getByText('3 attached files');
  // The author's name comes from the fetched material, so the request has been answered by now. A
  // count of one shows that rendering the result hasn't started another fetch.
  expect(await sandbox.getRequests(`/api/pxmaterials/${msgid}`)).toHaveLength(1);
  await press('Learn More');
  await waitForRoute('Flow__Viewers/EducMaterial', { uploadid: msgid });
});

it('loads a picture again automatically after an error', async () => {
  await openChat({ uploadid: 'a.jpg', url: 'https://files.example/a.jpg' });
  const findPicture = () => screen.findByRole('button', { name: 'Open picture' });
  fireEvent.error((await findPicture()).querySelector('img') as Element);
  await screen.findByText('Failed to load preview.');
  // Nothing is pressed after the error, so the picture can only come back through the automatic
  // retry.
  await findPicture();
});
