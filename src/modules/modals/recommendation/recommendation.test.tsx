/*
 * Tests the recommendation modal by opening its route with different params: a double press that
 * copies and shares, a share that fails, and a doctor who is missing. The clipboard is mocked for
 * all the tests, whereas successful shares are read from the sandbox.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import { copyText } from '@/platform/sharing/clipboard';

import { ModalKeys, ScreenName } from './constants';

jest.mock('@/platform/sharing/clipboard', () => ({ copyText: jest.fn(async () => true) }));

it('copies the recommendation of a doctor, and shares it only once for a double press', async () => {
  openRoute(ScreenName, { __modifierKey: ModalKeys.DoctorRecommendation, doctorData: { id: 'a/b', name: 'Reyes' } });
  // The slash in the ID must appear as `%2F`, because a plain one would split the path into
  // another segment.
  const url = `${settings.publicSiteURL}doc/a%2Fb`;
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Facebook' }));
  const message = expect.stringContaining(`Dr. Reyes through Tessaline! #WeHealAsOne ${url}`);
  expect(copyText).toHaveBeenLastCalledWith(message);
  // Sharing starts after a delay of 200 ms, so the test has to wait. The array must hold exactly
  // one share, although there were two presses.
  await waitFor(async () => expect(await sandbox.get('/shares')).toEqual([{ app: 'facebook', message, url }]));
});

it('shows an error if sharing fails, and opens the tab "Services" when it closes', async () => {
  await signIn();
  openRoute('Tabbed');
  await goTo(ScreenName, { __modifierKey: ModalKeys.VXRecommendation });
  // Only the next call rejects. The SMS button reaches `shareTo` only outside iOS, so this test
  // depends on `systemName` being something else.
  jest.spyOn(require('@/platform/sharing/share'), 'shareTo').mockRejectedValueOnce(new Error('No such app'));
  await press('SMS');
  await screen.findByText('Failed to share');
  await press('Close this');
  expect(navigationRef.getRootState()?.routes.at(-1)).toMatchObject({
    name: 'Tabbed',
    params: { screen: 'Tabbed/Services' },
  });
});

it('closes immediately if the doctor is missing', async () => {
  openRoute(ScreenName, { __modifierKey: ModalKeys.DoctorRecommendation });
  await waitForRoute('Start');
});
