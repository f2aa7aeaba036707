import { callAPI } from '@test/api';
import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { openMyDoctors, openTab } from '@/core/navigation/openTab';
import { enqueue } from '@/core/navigation/queue';
import { navigationRef } from '@/core/navigation/references';
import { PendingRequest } from '@/core/requests/PendingRequest';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { appointmentSelectedTab } from '@/modules/appointments/appointmentEntry';
import { HMODirect } from '@/modules/HMODirect/slice';
import { Unread } from '@/modules/messaging/unreadSlice';
import * as updates from '@/platform/releases/updates';

jest.mock('@/platform/releases/updates', () => ({
  ...jest.requireActual('@/platform/releases/updates'),
  RemoteUpdaterCheck: jest.fn(),
  RemoteUpdaterSync: jest.fn(async () => {}),
}));

const tab = async (name: string) => userEvent.click(await screen.findByRole('tab', { name }));
const showsPage = (name: string) => screen.findByRole('tab', { name, selected: true });
const goBack = () => act(() => navigationRef.goBack());

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

it('marks Messages and Services, for the ear too, while something of the account is unread there', async () => {
  const { records } = await signIn();
  openRoute('Tabbed');
  const dotted = (counts: Record<string, number>) => {
    act(() => void store.dispatch(Unread.updateUnreadCount(counts)));
    return screen.queryAllByRole('tab', { name: /, new$/ }).map(({ ariaLabel }) => ariaLabel);
  };
  await showsPage('Home');
  expect(dotted({ combinedChannel__stranger: 2, serviceData__ONGOING: -1 })).toEqual([]);
  expect(dotted({ serviceData__PAST: 1 })).toEqual(['Services, new']);
  expect(dotted({ serviceData__PAST: 0, [`combinedChannel__${records.own.token}`]: 5 })).toEqual(['Messages, new']);
});

describe('Home', () => {
  it('shows the coming consultations after a sign-in before it knows what was refused', async () => {
    await control.fault({ path: '/api/appointments/denied', delay: 9000, times: 9 });
    const { accesstoken } = await control.newAccount();
    store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
    openRoute('Tabbed');
    await waitFor(() => expect(screen.getByText('Request Accepted')).toBeVisible());
    expect(store.getState().EventsList.denied).toEqual({});
    await control.delete('/faults');
  });

  it('offers unverified records once, and not over another screen', async () => {
    await signIn({ unverified: true });
    await control.fault({ path: '/api/patient/account/unverifiedtokens', delay: 300 });
    // They are asked for once the line is free, which on a busy machine can take a minute.
    const line = jest.spyOn(PendingRequest, 'isAnyPending').mockReturnValue(false);
    openRoute('Tabbed');
    await goTo('InviteCodeScreen');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).not.toEqual({}));
    await waitForRoute('InviteCodeScreen');
    goBack();
    await waitForRoute('Account/LoyaltyVerifyProfiles');
    goBack();
    await tab('Account');
    await screen.findByRole('button', { name: 'Profiles Not all verified' });
    await tab('Home');
    await waitForRoute('Tabbed/Home');
    line.mockRestore();
  });

  it('offers no record that was refused on the page of another offer', async () => {
    const { accountid, records } = await signIn({ unverified: true });
    await control.post(`/accounts/${accountid}/reminders/${records.waiting.token}`);
    const line = jest.spyOn(PendingRequest, 'isAnyPending').mockReturnValue(false);
    openRoute('Tabbed');
    await waitForRoute('Flow__Appointments/ApptConfirmationIntermediary');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).not.toEqual({}));
    await press('Cancel Verification');
    await press('Confirm');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).toEqual({}));
    await waitForRoute('Tabbed/Home');
    line.mockRestore();
  });

  it('tells of a wrong clock from an hour on, and of notifications that are off', async () => {
    const wrongClock = /^Ensure that your device's date/;
    await control.post('/push/permission', { status: 0 });
    await control.post('/clock', { set: new Date(Date.now() + 58 * 60_000).toISOString() });
    await signIn();
    openRoute('Tabbed');
    await waitFor(() => expect(store.getState().Time.delta).toBeGreaterThan(0));
    await press(/^Notifications are disabled/);
    expect(screen.queryByText(wrongClock)).toBeNull();
    await waitForRoute('Modal__PushNotificationsEnable');
    await control.moveClock(4 * 60_000);
    goBack();
    await screen.findByText(wrongClock);
    await control.post('/push/permission', { status: 1 });
  });

  it.each([
    ['Search by name, hospital, city, etc', 'Flow__NativeBooking/DoctorSearch', {}],
    [/points to claim!/, 'Flow__VXWallet/LoyaltyDashboard', {}],
    ['Order from VX Pharmacy', 'Modal__GenericInstructionModal', { __modifierKey: 'Order/Pharmacy' }],
    [/Express Lane/, 'Modal__GenericInstructionModal', { __modifierKey: 'HPExpress' }],
    ['Talk to our health assistant', 'Screen__SpecializationChatbotIntro', {}],
  ])('%s leads to %s', async (button, route, params) => {
    await signIn();
    openRoute('Tabbed');
    await press(button);
    await waitForRoute(route, params);
  });
});

describe('the Doctors tab', () => {
  it('opens the page that is asked for, each time, and keeps the one that was left', async () => {
    const { records } = await signIn();
    await openApp();
    await waitForRoute('Tabbed/Home');
    act(() => void openMyDoctors());
    await screen.findByRole('button', { name: /Cristina Manalo/ });
    await tab('Search');
    await tab('Home');
    await tab('Doctors');
    await showsPage('Search');
    act(() => void openMyDoctors());
    await showsPage('My Providers');

    const { token } = records.own;
    const entry = appointmentSelectedTab(token, 'combined');
    await act(() => enqueue('PUSHNOTIF')({ ...entry, params: { ...entry.params, bypassConsent: true } } as never));
    await showsPage('Consultations');
    await waitForRoute('Tabbed/Doctors', { fromNotif: undefined, screen: undefined });
  });

  it.each(['/api/details', '/api/patient/account'])('does not take doctors for none when %s fails', async (path) => {
    const { accesstoken } = await control.newAccount();
    store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
    await control.fault({ path, status: 500, times: 99 });
    openRoute('Tabbed', { screen: 'Tabbed/Doctors', params: { screen: 'Flow__Doctors/MyDoctors' } });
    await screen.findByText('Failed to load content.');
    expect(screen.queryByRole('link', { name: 'Find a Doctor' })).toBeNull();
    await control.delete('/faults');
    await press('Try again');
    await screen.findByRole('button', { name: /Cristina Manalo/ });
  });

  it('leads an account without doctors to the search', async () => {
    const { accesstoken, records } = await signIn();
    for (const { token } of [records.own, records.daughters, records.merged]) {
      await callAPI('delete', `/patient/account/token/${token}`, {}, `Access ${accesstoken}`);
    }
    await FetchAccountDetails({ firstAttempt: true });
    openRoute('Tabbed', { screen: 'Tabbed/Doctors', params: { screen: 'Flow__Doctors/MyDoctors' } });
    await userEvent.click(await screen.findByRole('link', { name: 'Find a Doctor' }));
    await showsPage('Search');
  });
});

describe('the Account tab', () => {
  beforeEach(async () => {
    setFlags({ app_vxhmodirect: { AvailableHMOList: [], DemoList: {} } });
    await signIn();
    openRoute('Tabbed');
    act(() => void openTab('Tabbed/Profile'));
    await screen.findByRole('heading', { name: 'My Account' });
  });

  it('shows medical benefits only to whom they concern, and the privacy page under its own title', async () => {
    expect(screen.queryByText('Medical Benefits')).toBeNull();
    act(() => void store.dispatch(HMODirect.savePartnerMemberships({ zirarira: ['123'] })));
    screen.getByText('Medical Benefits');
    await press('Privacy Policy');
    await waitForRoute('Flow__Viewers/Webview', { title: 'Privacy Policy' });
  });

  it('looks for an update, also after a failure, and takes it at the next press', async () => {
    jest
      .mocked(updates.RemoteUpdaterCheck)
      .mockImplementationOnce((_, answers) => answers.catch?.(new Error('offline')))
      .mockImplementationOnce((_, answers) => answers.available?.());
    await press(/^Version/);
    await press(/Please try again at a later time$/);
    await press(/Update available. Press to continue$/);
    expect(updates.RemoteUpdaterSync).toHaveBeenLastCalledWith(true, store.getState().Account.accountId);
  });
});
