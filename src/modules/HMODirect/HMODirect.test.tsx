import { answerCaptcha } from '@test/answerCaptcha';
import { installFakeClock } from '@test/clock';
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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
const memberid = 'M5550150';
const cardiologist = 'zirarira-cardiology';
const basePath = '/api/patient/hmoregister';

/** Counts the POST requests to one of the insurer endpoints, such as "/book". */
async function countRequests(endpoint: string): Promise<number> {
  const requests = await sandbox.getRequests(basePath);
  return requests.filter(({ path, method }) => method === 'POST' && path === basePath + endpoint).length;
}

const signInMember = (...otherMemberIds: string[]) =>
  signIn({ partnerhmo: { [partnercode]: [memberid, ...otherMemberIds] } });

const enableDemo = () => setFlags({ app_vxhmodirect: { AvailableHMOList: [], DemoList: { [partnercode]: true } } });

const getTodaysAppointments = () => Object.values(store.getState().EventsList.now);

const openDoctorSelection = () => openRoute('hmodirect/selection', { partnercode, memberid });

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  await sandbox.delete('/calls');
  await sandbox.restoreOptionalFields();
});

it('converts numbers to ordinals', () => {
  expect([1, 2, 3, 4, 11, 12, 13, 22, 101, 111].map(getOrdinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 22nd 101st 111th',
  );
});

it('books once after two presses and a lost response, and no longer shows a cancelled request', async () => {
  enableDemo();
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Cardiology');
  const confirmButton = await screen.findByRole('button', { name: 'Confirm' });
  await sandbox.addFault({ path: `${basePath}/book`, status: 'lost' });
  act(() => {
    fireEvent.click(confirmButton);
    fireEvent.click(confirmButton);
  });
  await screen.findByText('Hi, Maria Teresa!');
  expect(await countRequests('/book')).toBe(1);

  const { newRequests: outdatedRequests } = store.getState().EventsList;
  await sandbox.addFault({ path: `${basePath}/cancel`, status: 200, body: { result: 0 }, times: 1 });
  await press('Cancel Booking');
  await screen.findByText('Unable to cancel the booking');
  await sandbox.addFault({ path: `${basePath}/cancel`, status: 'lost' });
  await press('Cancel Booking');
  await waitForRoute('Start');
  await screen.findByText('You have successfully cancelled the booking');
  act(() => void store.dispatch(EventsList.updateNewAppointmentRequests([...outdatedRequests])));
  expect(screen.getByRole('button', { name: /Rera Doduva/ })).toBeVisible();
});

it.each(['complete', 'minimal'])(
  'does not book again if a doctor has taken the request after a lost response (%s responses)',
  async (responseType) => {
    if (responseType === 'minimal') await sandbox.omitOptionalFields();
    await signInMember();
    await sandbox.addFault({ path: `${basePath}/book`, status: 'lost' });
    await sandbox.addFault({ path: '/api/appointments/newrequests', status: 400, times: 99 });
    openDoctorSelection();
    await press('Cardiology');
    await press('Confirm');
    await screen.findByText('Please try again');
    await sandbox.delete('/faults');
    const [bookingRequest] = await getAppointmentRequests();
    await sandbox.post(`/appointments/${bookingRequest?.requestid}/accept`);
    await press('Confirm');
    await screen.findByText(/^It’s now your turn/);
    expect(await countRequests('/book')).toBe(1);
  },
);

/** Joins the queue, and waits until the screen shows that a doctor has taken the request. */
async function joinAndWaitForTurn() {
  await press('Cardiology');
  await press('Confirm');
  const clock = installFakeClock();
  await screen.findByText('Hi, Maria Teresa!');
  const { requestid } = store.getState().EventsList.newRequests[0] ?? {};
  const { token } = await sandbox.post<{ token: string }>(`/appointments/${requestid}/accept`);
  await screen.findByText(/^It’s now your turn/);
  return { clock, requestid, token };
}

it('opens the finished appointment, not a later one of another family member, even during an outage', async () => {
  await signInMember();
  openDoctorSelection();
  const { clock, requestid } = await joinAndWaitForTurn();
  await waitFor(() => expect(getTodaysAppointments()).toContainEqual(expect.objectContaining({ status: 'Queued' })));
  await hmoBook({ partnercode, memberid, usertag: cardiologist });
  const laterRequest = (await getAppointmentRequests()).find(({ status }) => status === 'Pending');
  await sandbox.post(`/appointments/${laterRequest?.requestid}/accept`);
  await getAppointmentRequests();
  const laterAppointment = { requestid: laterRequest?.requestid };
  await waitFor(() => expect(getTodaysAppointments()).toContainEqual(expect.objectContaining(laterAppointment)));
  await sandbox.addFault({ path: '/api/appointments', status: 500, times: 99 });
  await sandbox.post(`/appointments/${requestid}`, { status: 'Complete' });
  await clock.advance(7500);
  await screen.findByText('Your consultation has been completed');
  expect(getTodaysAppointments()).toContainEqual(expect.objectContaining({ ...laterAppointment, status: 'Queued' }));
  await sandbox.delete('/faults');
});

it('opens today’s appointment if the stored list still contains an older one', async () => {
  await signInMember();
  await sandbox.addFault({ path: '/api/appointments', status: 500, times: 99 });
  openDoctorSelection();
  const { clock, requestid, token } = await joinAndWaitForTurn();
  await act(() => fetchDoctorAndPatient(token));
  const olderAppointment = { requestid: 'older', date: '2020-01-06', status: 'Complete' } as const;
  act(() => void store.dispatch(EventsList.addToAll2(token, { now: olderAppointment })));
  await sandbox.post(`/appointments/${requestid}`, { status: 'Complete' });
  await clock.advance(7500);
  await waitForRoute('Flow__Appointments/ConsultationEventTypeNow', { token });
  await sandbox.delete('/faults');
});

it('shows that the patient has missed the call, and lets them join the queue again', async () => {
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  const { clock, requestid } = await joinAndWaitForTurn();
  const expectedAppointment = expect.objectContaining({ requestid });
  await waitFor(() => expect(getTodaysAppointments()).toContainEqual(expectedAppointment));
  await sandbox.addFault({ path: '/api/appointments', status: 500, times: 99 });
  await sandbox.post(`/appointments/${requestid}`, { status: 'NoShow' });
  await clock.advance(7500);
  await screen.findByText('Your consultation has been Marked as No Show');
  await sandbox.delete('/faults');
  act(() => navigationRef.goBack());
  await clock.user.click(screen.getByRole('button', { name: /Rera Doduva/ }));
  await screen.findByRole('button', { name: 'Cardiology' });
});

it('lets the patient join a call that has stopped ringing', async () => {
  await signInMember();
  const { requesttoken } = await hmoBook({ partnercode, memberid, usertag: cardiologist });
  const { token } = await sandbox.post<{ token: string }>(`/appointments/${requesttoken}/accept`);
  const tenMinutes = 600_000;
  await sandbox.moveClock(-tenMinutes);
  await sandbox.post(`/sessions/${token}`);
  await sandbox.moveClock(tenMinutes);
  openRoute('hmodirect/waiting', { partnercode, requesttoken });
  await press(/^Ongoing call with/);
  await waitForRoute('Flow__Calls/Conference', { token, fromSession: true });
});

it('closes the waiting screen after the call, even if the status doesn’t show that it was the patient’s turn', async () => {
  await signInMember();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Cardiology');
  await press('Confirm');
  await screen.findByText('Hi, Maria Teresa!');
  const [bookingRequest] = store.getState().EventsList.newRequests;
  await sandbox.addFault({ path: `${basePath}/status/`, status: 500, times: 99 });
  const { token } = await sandbox.post<{ token: string }>(`/appointments/${bookingRequest?.requestid}/accept`);
  // An incoming call fetches its patient record while it rings.
  await act(() => fetchDoctorAndPatient(token));
  act(() => void store.dispatch(Call.incomingCall({ token, _STATUS: 'connected' })));
  await waitForRoute('Start');
  expect(screen.getByRole('button', { name: /Rera Doduva/ })).toBeVisible();
  await sandbox.delete('/faults');
});

it('lets the patient reload the doctors and choose a member, and shows a rejection', async () => {
  await signInMember('M0');
  await sandbox.addFault({ path: `${basePath}/doctors`, status: 500, times: 1 });
  openRoute('hmodirect/booking', { partnercode });
  await press('Try again');
  await userEvent.click(await screen.findByRole('radio', { name: 'M0' }));
  await press('Confirm');
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('Unable to book a consultation (-1)');
});

it('hides the error of a failed attempt when the next one succeeds', async () => {
  await signInMember();
  await sandbox.addFault({ path: `${basePath}/book`, status: 500 });
  openDoctorSelection();
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('Please try again');
  await press('Confirm');
  await screen.findByText('Hi, Maria Teresa!');
  expect(screen.queryByText('Please try again')).toBeNull();
});

it('shows that the place in the queue is unknown if there is never a response', async () => {
  await signInMember();
  await sandbox.addFault({ path: `${basePath}/status/`, delay: 15_000, times: 99 });
  installFakeClock();
  openRoute('hmodirect/waiting', { partnercode, requesttoken: 'waiting' });
  await screen.findByText('Your place could not be loaded yet.', undefined, { timeout: 20_000 });
  await sandbox.delete('/faults');
});

it('shows a demo without a membership, and books nothing', async () => {
  const countBookingRequests = () => Promise.all([countRequests('/book'), countRequests('/cancel')]);
  const previousCounts = await countBookingRequests();
  enableDemo();
  await signIn();
  openComponent(HMODirectEntryBanner);
  await press(/Rera Doduva/);
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('5');
  await press('Cancel Booking');
  await waitForRoute('Start');
  expect(await countBookingRequests()).toEqual(previousCounts);
});

it('shows no demo before the account’s details are known, and ends it when the patient becomes a member', async () => {
  enableDemo();
  openComponent(HMODirectEntryBanner);
  await waitForRoute('Start');
  expect(screen.queryByRole('button', { name: /Rera Doduva/ })).toBeNull();
  await act(() => signIn());
  await press(/Rera Doduva/);
  await press('Primary Care');
  await press('Confirm');
  await screen.findByText('5');
  act(() => void store.dispatch(HMODirect.savePartnerMemberships({ [partnercode]: [memberid] })));
  await waitForRoute('Start');
});

it('claims a membership after a cancelled captcha, a failed captcha and a wrong member ID', async () => {
  await signIn();
  openRoute('hmodirect/claim', { partnercode });
  const memberIdField = await screen.findByLabelText('Member ID');
  const submit = async (value: string, captchaOutcome?: string) => {
    fireEvent.change(memberIdField, { target: { value } });
    await press('Continue');
    await answerCaptcha(captchaOutcome);
    await act(async () => {});
  };
  await submit('M1', 'cancel');
  await submit('M1', 'expired');
  await press('Retry');
  await answerCaptcha();
  await screen.findByText('Unable to verify your Member ID');
  await submit(memberid);
  await waitForRoute('OTPScreen', { type: 'HCMClaim' });
  expect(await countRequests('/claim')).toBe(2);
});

it('selects the only insurer automatically for the sign-in with a health card', async () => {
  const AvailableHMOList = [{ id: partnercode, label: 'Rera Doduva' }, 'invalid'];
  setFlags({ app_vxhmodirect: { AvailableHMOList, DemoList: {} } });
  openRoute('Flow__Accounts/Screen__HealthCareMemberLogin');
  await userEvent.type(await screen.findByLabelText('Member ID'), memberid);
  await press('Continue');
  await answerCaptcha();
  await waitForRoute('OTPScreen', { type: 'HCMLogin' });
});

it('removes the last membership, even after a lost response and an outage', async () => {
  await signInMember();
  openRoute('hmodirect/memberships');
  await screen.findByText('Santos, Maria Teresa Villanueva');
  await sandbox.addFault({ path: '/api/patient/account', status: 400, times: 1 });
  await sandbox.addFault({ path: `${basePath}/unbind`, status: 'lost' });
  await press(`Remove ${memberid}`);
  await press('Continue');
  await screen.findByText('Failed to remove membership from your account');
  await press(`Remove ${memberid}`);
  await press('Continue');
  await screen.findByText('No Memberships Available');
});

it('fetches the hours of an insurer’s doctors', async () => {
  await signInMember();
  expect(await getHMOSchedule(partnercode)).toContainEqual(expect.objectContaining({ dayofweek: 0 }));
});
