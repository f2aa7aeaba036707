import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { fireEvent, screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { Files } from '@/modules/files/slice';
import { ScreenNames as ViewerScreenNames } from '@/modules/viewers/routeNames';

import { channelIDCreator } from '../../channels';
import type { ChatItem } from '../../chatItem';
import { ScreenNames } from '../../routeNames';
import { updateOrAddMessage } from '../../updateOrAddMessage';

async function openChat(file?: ChatItem) {
  const { token } = (await signIn()).records.daughters;
  const message = { msgtype: 'file', sender: 'doctor', uploadid: 'a.pdf', received: new Date().toISOString(), ...file };
  if (file) updateOrAddMessage(message, channelIDCreator.combined(token));
  openRoute(ScreenNames.ChatScreen, { selectedToken: token });
  await screen.findByLabelText('Message');
  return token;
}

const sensor = { programid: '64955dffa01dccef1b315d33', coupontype: 'programinvite' };
const prescription = (status: string, daysAgo: number, more = {}) => ({
  pagetype: 'prescription',
  coupons: [{ status, name: 'Sample', issuedate: new Date(Date.now() - daysAgo * 86_400_000).toISOString(), ...more }],
});
const partnerRequest = { pagetype: 'labtest', partnercode: 'variro', endorsementid: '1' };

it.each([
  [prescription('archived', 2), /Sent a Prescription/, /Sample/],
  [prescription('issued', 2), /Claim Sample by .*11Days23Hours.*Hurry and claim it!/, /Sent a Prescription/],
  [prescription('issued', 15), /Expired0Days.*has expired/, /Claim Sample/],
  [prescription('availed', 20), /Claimed.*has been claimed!/, /Days/],
  [prescription('issued', 3, sensor), /Join the MyFreeStyle Program.*Sent a Prescription/s, /Sample/],
  [prescription('redeemed', 3, sensor), /Sent a Prescription/, /Join/],
  [{ ...partnerRequest, endorsementid: '' }, /Sent a Lab Request/, /Coupon/],
])('shows %j with %s and without %s', async (file, shown, missing) => {
  await openChat(file);
  await waitFor(() => expect(screen.getByRole('log').textContent).toMatch(shown));
  expect(screen.getByRole('log').textContent).not.toMatch(missing);
});

it.each([
  [prescription('issued', 15), 'Expired', 'FormScreen', { formType: 'MedicineOrders' }],
  [prescription('issued', 3, sensor), /^Sign Up/, 'Screen__DudezeProgramDetails', { coupon: { fileid: 'a.pdf' } }],
  [partnerRequest, 'Book a Lab Test', 'FormScreen', { formType: 'Services__HomeService', __analyticsSource: 'chat' }],
  [{ ...partnerRequest, orderid: '7' }, 'View Lab Booking', 'Flow__MedicineOrders/LabOrderDetails', { orderid: '7' }],
])('leads from %j by %s to %s', async (file, words, route, params) => {
  setFlags({ app_vxpharmacyv35: false });
  await openChat(file);
  fireEvent.click(await screen.findByText(words));
  await waitForRoute(route, params);
});

it('opens a claimed sample’s prescription as claimed, though the list of files is older', async () => {
  const file = { ...prescription('issued', 2), uploadid: 'a.pdf' };
  store.dispatch(Files.addCache({ token: 'T', type: 'session', pairvalue: { 'a.pdf': file } }));
  await openChat(prescription('availed_max', 2));
  fireEvent.click(await screen.findByText(/^Prescription/));
  await waitForRoute(ViewerScreenNames.FileViewer, { coupons: [{ status: 'availed_max' }] });
});

it('fetches a shared material’s author once, and opens it', async () => {
  const token = await openChat();
  await waitFor(async () => expect(await control.get('/socket/joined')).toContain(token));
  const { msgid } = await control.post<{ msgid: string }>(`/records/${token}/materials`, { material: 'bloodPressure' });
  await screen.findByText(/^By Dr\./);
  screen.getByText('3 attached files');
  expect(await control.calls(`/api/pxmaterials/${msgid}`)).toHaveLength(1);
  await press('Learn More');
  await waitForRoute('Flow__Viewers/EducMaterial', { uploadid: msgid });
});

it('shows a picture by itself once it can be loaded', async () => {
  await openChat({ uploadid: 'a.jpg', url: 'https://files.example/a.jpg' });
  const picture = () => screen.findByRole('button', { name: 'Open picture' });
  fireEvent.error((await picture()).querySelector('img') as Element);
  await screen.findByText('Failed to load preview.');
  await picture();
});
