import { callAPI } from '@test/api';
import { setFlags } from '@test/flags';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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

const pressTab = async (name: string) => userEvent.click(await screen.findByRole('tab', { name }));
const waitForTab = (name: string) => screen.findByRole('tab', { name, selected: true });
const goBack = () => act(() => navigationRef.goBack());

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

it('marks the Messages and Services tabs while they have unread items, also for screen readers', async () => {
  const { records } = await signIn();
  openRoute('Tabbed');
  const getMarkedTabs = (counts: Record<string, number>) => {
    act(() => void store.dispatch(Unread.updateUnreadCount(counts)));
    return screen.queryAllByRole('tab', { name: /, new$/ }).map(({ ariaLabel }) => ariaLabel);
  };
  await waitForTab('Home');
  expect(getMarkedTabs({ combinedChannel__stranger: 2, serviceData__ONGOING: -1 })).toEqual([]);
  expect(getMarkedTabs({ serviceData__PAST: 1 })).toEqual(['Services, new']);
  expect(getMarkedTabs({ serviceData__PAST: 0, [`combinedChannel__${records.own.token}`]: 5 })).toEqual([
    'Messages, new',
  ]);
});

describe('Home', () => {
  it('shows the next consultations after a sign-in before the declined requests are loaded', async () => {
    await sandbox.addFault({ path: '/api/appointments/denied', delay: 9000, times: 9 });
    const { accesstoken } = await sandbox.createAccount();
    store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
    openRoute('Tabbed');
    await waitFor(() => expect(screen.getByText('Request Accepted')).toBeVisible());
    expect(store.getState().EventsList.denied).toEqual({});
    await sandbox.delete('/faults');
  });

  it('asks the patient once to verify records, and not above another screen', async () => {
    await signIn({ unverified: true });
    await sandbox.addFault({ path: '/api/patient/account/unverifiedtokens', delay: 300 });
    // The request waits until the network is idle. On a busy machine, this can take a minute.
    const pendingRequests = jest.spyOn(PendingRequest, 'isAnyPending').mockReturnValue(false);
    openRoute('Tabbed');
    await goTo('InviteCodeScreen');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).not.toEqual({}));
    await waitForRoute('InviteCodeScreen');
    goBack();
    await waitForRoute('Account/LoyaltyVerifyProfiles');
    goBack();
    await pressTab('Account');
    await screen.findByRole('button', { name: 'Profiles Not all verified' });
    await pressTab('Home');
    await waitForRoute('Tabbed/Home');
    pendingRequests.mockRestore();
  });

  it('does not ask to verify a record that the patient has just rejected on another screen', async () => {
    const { accountid, records } = await signIn({ unverified: true });
    await sandbox.post(`/accounts/${accountid}/reminders/${records.waiting.token}`);
    const pendingRequests = jest.spyOn(PendingRequest, 'isAnyPending').mockReturnValue(false);
    openRoute('Tabbed');
    await waitForRoute('Flow__Appointments/ApptConfirmationIntermediary');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).not.toEqual({}));
    await press('Cancel Verification');
    await press('Confirm');
    await waitFor(() => expect(store.getState().DoctorPatientsList.unverifiedTokens).toEqual({}));
    await waitForRoute('Tabbed/Home');
    pendingRequests.mockRestore();
  });

  it('shows that the phone’s clock is wrong by an hour, and that notifications are disabled', async () => {
    const wrongClockText = /^Ensure that your device's date/;
    await sandbox.post('/push/permission', { status: 0 });
    await sandbox.post('/clock', { set: new Date(Date.now() + 58 * 60_000).toISOString() });
    await signIn();
    openRoute('Tabbed');
    await waitFor(() => expect(store.getState().Time.delta).toBeGreaterThan(0));
    await press(/^Notifications are disabled/);
    expect(screen.queryByText(wrongClockText)).toBeNull();
    await waitForRoute('Modal__PushNotificationsEnable');
    await sandbox.moveClock(4 * 60_000);
    goBack();
    await screen.findByText(wrongClockText);
    await sandbox.post('/push/permission', { status: 1 });
  });

  it.each([
    ['Search by name, hospital, city, etc', 'Flow__NativeBooking/DoctorSearch', {}],
    [/points to claim!/, 'Flow__VXWallet/LoyaltyDashboard', {}],
    ['Order from VX Pharmacy', 'Modal__GenericInstructionModal', { __modifierKey: 'Order/Pharmacy' }],
    [/Express Lane/, 'Modal__GenericInstructionModal', { __modifierKey: 'HPExpress' }],
    ['Talk to our health assistant', 'Screen__SpecializationChatbotIntro', {}],
  ])('the button %s opens %s', async (buttonName, routeName, params) => {
    await signIn();
    openRoute('Tabbed');
    await press(buttonName);
    await waitForRoute(routeName, params);
  });
});

describe('the Doctors tab', () => {
  it('opens the requested page each time, and keeps the selected page when the patient returns', async () => {
    const { records } = await signIn();
    await openApp();
    await waitForRoute('Tabbed/Home');
    act(() => void openMyDoctors());
    await screen.findByRole('button', { name: /Cristina Manalo/ });
    await pressTab('Search');
    await pressTab('Home');
    await pressTab('Doctors');
    await waitForTab('Search');
    act(() => void openMyDoctors());
    await waitForTab('My Providers');

    const { token } = records.own;
    const route = appointmentSelectedTab(token, 'combined');
    const params = { ...route.params, bypassConsent: true };
    await act(() => enqueue('PUSHNOTIF')({ ...route, params } as never));
    await waitForTab('Consultations');
    await waitForRoute('Tabbed/Doctors', { fromNotif: undefined, screen: undefined });
  });

  it.each(['/api/details', '/api/patient/account'])(
    'shows an error instead of an empty list of doctors when %s fails',
    async (path) => {
      const { accesstoken } = await sandbox.createAccount();
      store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
      await sandbox.addFault({ path, status: 500, times: 99 });
      openRoute('Tabbed', { screen: 'Tabbed/Doctors', params: { screen: 'Flow__Doctors/MyDoctors' } });
      await screen.findByText('Failed to load content.');
      expect(screen.queryByRole('link', { name: 'Find a Doctor' })).toBeNull();
      await sandbox.delete('/faults');
      await press('Try again');
      await screen.findByRole('button', { name: /Cristina Manalo/ });
    },
  );

  it('links to the search if the account has no doctors', async () => {
    const { accesstoken, records } = await signIn();
    for (const { token } of [records.own, records.daughters, records.merged]) {
      await callAPI('delete', `/patient/account/token/${token}`, {}, `Access ${accesstoken}`);
    }
    await FetchAccountDetails({ firstAttempt: true });
    openRoute('Tabbed', { screen: 'Tabbed/Doctors', params: { screen: 'Flow__Doctors/MyDoctors' } });
    await userEvent.click(await screen.findByRole('link', { name: 'Find a Doctor' }));
    await waitForTab('Search');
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

  it('shows medical benefits only to members, and opens the privacy policy with its title', async () => {
    expect(screen.queryByText('Medical Benefits')).toBeNull();
    act(() => void store.dispatch(HMODirect.savePartnerMemberships({ zirarira: ['123'] })));
    screen.getByText('Medical Benefits');
    await press('Privacy Policy');
    await waitForRoute('Flow__Viewers/Webview', { title: 'Privacy Policy' });
  });

  it('checks for an update again after a failure, and installs the update after another press', async () => {
    jest
      .mocked(updates.RemoteUpdaterCheck)
      .mockImplementationOnce((_, callbacks) => callbacks.catch?.(new Error('offline')))
      .mockImplementationOnce((_, callbacks) => callbacks.available?.());
    await press(/^Version/);
    await press(/Please try again at a later time$/);
    await press(/Update available. Press to continue$/);
    expect(updates.RemoteUpdaterSync).toHaveBeenLastCalledWith(true, store.getState().Account.accountId);
  });
});
