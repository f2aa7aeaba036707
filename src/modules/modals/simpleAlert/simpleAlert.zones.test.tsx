/*
 * Tests the alerts by opening their route. Every key in `ModalKeys` goes through the same check of
 * its heading and button, so a new alert is covered automatically if its button has one of the
 * expected titles. The other tests cover the result for the previous screen, the list of blocked
 * days, and an area without deliveries.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { fireEvent, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';

import { ModalKeys, ScreenName } from './constants';

it.each(Object.keys(ModalKeys))('shows the texts of the alert "%s", and closes it with its button', async (key) => {
  await signIn();
  openRoute(ScreenName, { __modifierKey: key, title: 'Title from the params' });
  // An alert's own title must win over the one in the params.
  expect(await screen.findByRole('heading')).not.toHaveTextContent('Title from the params');
  await press(/^(OK|GOT IT|Retry|Enter Code)$/);
  // The button of the invite code alert leads to another screen. The others end at `Start`.
  await waitForRoute(key === 'InviteCodeInfo' ? 'InviteCodeScreen' : 'Start');
});

it('returns the key of the alert about a rejected booking, but only after a press on its button', async () => {
  openRoute('Start');
  const alertKey = ModalKeys.Booking__UnableToProcess;
  await goTo(ScreenName, {
    __modifierKey: alertKey,
    __sourceRequest: 'alert',
    prevState: navigationRef.getCurrentRoute(),
  });
  await screen.findByRole('heading');
  // A press beside the modal must neither close this alert nor return its key. If it did, there
  // would be no "OK" left to press.
  fireEvent.click(screen.getByTestId('besideModal'));
  await press('OK');
  // The result arrives under the name that was passed as `__sourceRequest`, here `alert`.
  await waitForRoute('Start', { alert: { __selectorSource: ScreenName, value: alertKey } });
});

it('lists the blocked days, without those before today in the Philippines', async () => {
  // The Philippines are 8 hours ahead of UTC, so it is already 00:30 on May 11 there.
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2023-05-10T16:30:00Z'));
  // Each of these times is midnight in the Philippines. The first is May 10 and is left out as
  // past, while the second is today, May 11, and stays. The 7 isn't a date string and must be
  // skipped without an error.
  const blockedDates = ['2023-05-09T16:00:00.000Z', '2023-05-10T16:00:00.000Z', 7, '2023-05-12T16:00:00.000Z'];
  openRoute(ScreenName, { __modifierKey: ModalKeys.Orders__UnavailableBlockedDates, blockedDates });
  const lines = await screen.findAllByText(/2023/);
  expect(lines.map((line) => line.textContent?.trim())).toEqual([
    '- May 11, 2023 (Thursday)',
    '- May 13, 2023 (Saturday)',
  ]);
  jest.restoreAllMocks();
});

it('shows the name of an area without deliveries, and logs that event', async () => {
  openRoute(ScreenName, {
    __modifierKey: 'UnserviceableArea',
    type: 'pharmacy',
    subtitle: 'Basco',
    item: { city: 'Basco' },
  });
  expect(await screen.findByText(/^Medicine delivery/)).toHaveTextContent('within Basco is not yet available');
  // The event may reach the sandbox after the text appears, so the test keeps asking for it.
  await waitFor(async () =>
    expect(JSON.stringify(await sandbox.get('/insight'))).toContain('PHARMACY_ORDER_UNSERVICEABLE'),
  );
});
