import { answerCaptcha } from '@test/answerCaptcha';
import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { EventsList } from '@/modules/appointments/eventsListSlice';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { Call } from '@/modules/calls/slice';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';

import { HMODirectEntryBanner } from './components/HMODirectEntryBanner';
import { getOrdinal } from './queueTexts';
import { getHMOSchedule, hmoBook } from './service';
import { HMODirect } from './slice';

const partnercode = 'zirarira';
const base = '/api/patient/hmoregister';
const calls = async (end: string) =>
  (await control.calls(base)).filter(({ path, method }) => method === 'POST' && path === base + end).length;
const signInMember = (...ids: string[]) => signIn({ partnerhmo: { [partnercode]: ['M5550150', ...ids] } });

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await control.delete('/calls');
  await control.delete('/spare');
});

it('writes places as ordinals', () => {
  expect([1, 2, 3, 4, 11, 12, 13, 22, 101, 111].map(getOrdinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 22nd 101st 111th',
  );
});

it('takes one place for two presses and a lost answer, and follows a cancelled request no more', async () => {
  setFlags({ app_vxhmodirect: { AvailableHMOList: [], DemoList: { [partnercode]: true } } });
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Cardiology');
  const confirm = await screen.findByRole('button', { name: 'Confirm' });
  await control.fault({ path: `${base}/book`, status: 'lost' });
  act(() => void [fireEvent.click(confirm), fireEvent.click(confirm)]);
  await screen.findByText('Hi, Maria Teresa!');
  expect(await calls('/book')).toBe(1);

  const { newRequests } = store.getState().EventsList;
  await control.fault({ path: `${base}/cancel`, status: 200, body: { result: 0 }, times: 1 });
  await press('Cancel Booking');
  await screen.findByText('Unable to cancel the booking');
  await control.fault({ path: `${base}/cancel`, status: 'lost' });
  await press('Cancel Booking');
  await waitForRoute('Start');
  await screen.findByText('You have successfully cancelled the booking');
  act(() => void store.dispatch(EventsList.updateNewAppointmentRequests([...newRequests])));
  expect(screen.getByRole('button', { name: /Rera Doduva/ })).toBeVisible();
});

it.each(['whole', 'spare'])(
  'takes no second place after the doctor has accepted a request whose answer was lost, by %s answers',
  async (answers) => {
    if (answers === 'spare') await control.post('/spare');
    await signInMember();
    await control.fault({ path: `${base}/book`, status: 'lost' });
    await control.fault({ path: '/api/appointments/newrequests', status: 400, times: 99 });
    openRoute('hmodirect/selection', { partnercode, memberid: 'M5550150' });
    await press('Cardiology');
    await press('Confirm');
    await screen.findByText('Please try again');
    await control.delete('/faults');
    const [request] = await getAppointmentRequests();
    await control.post(`/appointments/${request?.requestid}/accept`);
    await press('Confirm');
    await screen.findByText(/^It’s now your turn/);
    expect(await calls('/book')).toBe(1);
  },
);

async function waitForTurn() {
  await press('Cardiology');
  await press('Confirm');
  const clock = installFakeClock();
  await screen.findByText('Hi, Maria Teresa!');
  const { requestid } = store.getState().EventsList.newRequests[0] ?? {};
  const { token } = await control.post<{ token: string }>(`/appointments/${requestid}/accept`);
  await screen.findByText(/^It’s now your turn/);
  return { clock, requestid, token };
}

it('leads to the visit that is over, and not to a later one of the family, also where no list can be read', async () => {
  await signInMember();
  openRoute('hmodirect/selection', { partnercode, memberid: 'M5550150' });
  const { clock, requestid } = await waitForTurn();
  const today = () => Object.values(store.getState().EventsList.now);
  await waitFor(() => expect(today()).toContainEqual(expect.objectContaining({ status: 'Queued' })));
  await hmoBook({ partnercode, memberid: 'M5550150', usertag: 'zirarira-cardiology' });
  const later = (await getAppointmentRequests()).find(({ status }) => status === 'Pending');
  await control.post(`/appointments/${later?.requestid}/accept`);
  await getAppointmentRequests();
  await waitFor(() => expect(today()).toContainEqual(expect.objectContaining({ requestid: later?.requestid })));
  await control.fault({ path: '/api/appointments', status: 500, times: 99 });
  await control.post(`/appointments/${requestid}`, { status: 'Complete' });
  await clock.advance(7500);
  await screen.findByText('Your consultation has been completed');
  expect(today()).toContainEqual(expect.objectContaining({ requestid: later?.requestid, status: 'Queued' }));
  await control.delete('/faults');
});

it('looks for the visit that is over, where the last list still has one of another day', async () => {
  await signInMember();
  await control.fault({ path: '/api/appointments', status: 500, times: 99 });
  openRoute('hmodirect/selection', { partnercode, memberid: 'M5550150' });
  const { clock, requestid, token } = await waitForTurn();
  await act(() => fetchDoctorAndPatient(token));
  const now = { requestid: 'older', date: '2020-01-06', status: 'Complete' } as const;
  act(() => void store.dispatch(EventsList.addToAll2(token, { now })));
  await control.post(`/appointments/${requestid}`, { status: 'Complete' });
  await clock.advance(7500);
  await waitForRoute('Flow__Appointments/ConsultationEventTypeNow', { token });
  await control.delete('/faults');
});

it('promises no call that was missed, and lets the member join again', async () => {
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  const { clock, requestid } = await waitForTurn();
  const visit = expect.objectContaining({ requestid });
  await waitFor(() => expect(Object.values(store.getState().EventsList.now)).toContainEqual(visit));
  await control.fault({ path: '/api/appointments', status: 500, times: 99 });
  await control.post(`/appointments/${requestid}`, { status: 'NoShow' });
  await clock.advance(7500);
  await screen.findByText('Your consultation has been Marked as No Show');
  await control.delete('/faults');
  act(() => navigationRef.goBack());
  await clock.user.click(screen.getByRole('button', { name: /Rera Doduva/ }));
  await screen.findByRole('button', { name: 'Cardiology' });
});

it('leads whoever has missed the ring into the call', async () => {
  await signInMember();
  const { requesttoken } = await hmoBook({ partnercode, memberid: 'M5550150', usertag: 'zirarira-cardiology' });
  const { token } = await control.post<{ token: string }>(`/appointments/${requesttoken}/accept`);
  const tenMinutes = 600_000;
  await control.moveClock(-tenMinutes);
  await control.post(`/sessions/${token}`);
  await control.moveClock(tenMinutes);
  openRoute('hmodirect/waiting', { partnercode, requesttoken });
  await press(/^Ongoing call with/);
  await waitForRoute('Flow__Calls/Conference', { token, fromSession: true });
});

it('promises a call until the patient is in it, though the queue hasn’t told of her turn', async () => {
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Cardiology');
  await press('Confirm');
  await screen.findByText('Hi, Maria Teresa!');
  const [request] = store.getState().EventsList.newRequests;
  await control.fault({ path: `${base}/status/`, status: 500, times: 99 });
  const { token } = await control.post<{ token: string }>(`/appointments/${request?.requestid}/accept`);
  // As it rings, a call fetches its record.
  await act(() => fetchDoctorAndPatient(token));
  act(() => void store.dispatch(Call.incomingCall({ token, _STATUS: 'connected' })));
  await waitForRoute('Start');
  expect(screen.getByRole('button', { name: /Rera Doduva/ })).toBeVisible();
  await control.delete('/faults');
});

it('offers another try for the doctors, asks which member it is for, and tells a refusal', async () => {
  await signInMember('M0');
  await control.fault({ path: `${base}/doctors`, status: 500, times: 1 });
  openRoute('hmodirect/booking', { partnercode });
  await press('Try again');
  await userEvent.click(await screen.findByRole('radio', { name: 'M0' }));
  await press('Confirm');
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('Unable to book a consultation (-1)');
});

it('says nothing of a failed press once the next one has joined the queue', async () => {
  await signInMember();
  await control.fault({ path: `${base}/book`, status: 500 });
  openRoute('hmodirect/selection', { partnercode, memberid: 'M5550150' });
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('Please try again');
  await press('Confirm');
  await screen.findByText('Hi, Maria Teresa!');
  expect(screen.queryByText('Please try again')).toBeNull();
});

it('owns up to an unknown place in the queue where no look is ever answered', async () => {
  await signInMember();
  await control.fault({ path: `${base}/status/`, delay: 15_000, times: 99 });
  installFakeClock();
  openRoute('hmodirect/waiting', { partnercode, requesttoken: 'waiting' });
  await screen.findByText('Your place could not be loaded yet.', undefined, { timeout: 20_000 });
  await control.delete('/faults');
});

it('walks the demo without a membership or a booking', async () => {
  const counts = () => Promise.all([calls('/book'), calls('/cancel')]);
  const before = await counts();
  setFlags({ app_vxhmodirect: { AvailableHMOList: [], DemoList: { [partnercode]: true } } });
  await signIn();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('5');
  await press('Cancel Booking');
  await waitForRoute('Start');
  expect(await counts()).toEqual(before);
});

it('shows the demo to nobody who may be a member, and ends it for who becomes one', async () => {
  setFlags({ app_vxhmodirect: { AvailableHMOList: [], DemoList: { [partnercode]: true } } });
  openComponent(HMODirectEntryBanner);
  await waitForRoute('Start');
  expect(screen.queryByRole('button', { name: /Rera Doduva/ })).toBeNull();
  await act(() => signIn());
  await press(/Rera Doduva/);
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('5');
  act(() => void store.dispatch(HMODirect.savePartnerMemberships({ [partnercode]: ['M5550150'] })));
  await waitForRoute('Start');
});

it('claims a membership after a cancelled captcha, a failed one and a wrong id', async () => {
  await signIn();
  openRoute('hmodirect/claim', { partnercode });
  const field = await screen.findByLabelText('Member ID');
  const submit = async (value: string, outcome?: string) => {
    fireEvent.change(field, { target: { value } });
    await press('Continue');
    await answerCaptcha(outcome);
    await act(async () => {});
  };
  await submit('M1', 'cancel');
  await submit('M1', 'expired');
  await press('Retry');
  await answerCaptcha();
  await screen.findByText('Unable to verify your Member ID');
  await submit('M5550150');
  await waitForRoute('OTPScreen', { type: 'HCMClaim' });
  expect(await calls('/claim')).toBe(2);
});

it('chooses the only insurer for who signs in with a health card', async () => {
  const AvailableHMOList = [{ id: partnercode, label: 'Rera Doduva' }, 'odd'];
  setFlags({ app_vxhmodirect: { AvailableHMOList, DemoList: {} } });
  openRoute('Flow__Accounts/Screen__HealthCareMemberLogin');
  await userEvent.type(await screen.findByLabelText('Member ID'), 'M5550150');
  await press('Continue');
  await answerCaptcha();
  await waitForRoute('OTPScreen', { type: 'HCMLogin' });
});

it('removes the last membership, even where the account’s details don’t follow', async () => {
  await signInMember();
  openRoute('hmodirect/memberships');
  await screen.findByText('Santos, Maria Teresa Villanueva');
  await control.fault({ path: '/api/patient/account', status: 400, times: 1 });
  await control.fault({ path: `${base}/unbind`, status: 'lost' });
  await press('Remove M5550150');
  await press('Continue');
  await screen.findByText('Failed to remove membership from your account');
  await press('Remove M5550150');
  await press('Continue');
  await screen.findByText('No Memberships Available');
});

it('fetches the hours of an insurer’s doctors', async () => {
  await signInMember();
  expect(await getHMOSchedule(partnercode)).toContainEqual(expect.objectContaining({ dayofweek: 0 }));
});
