/*
 * Follows a press from the list of sessions, or from the banner for ongoing calls, to the route
 * and parameters that it opens, with a sandbox as the back end.
 */
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { ActiveSessionsBanner } from '../components/ActiveSessionsBanner';

it('lists past consultations after a retry, and opens the chat of one', async () => {
  const { token } = (await signIn()).records.own;
  // Makes the first load fail, so that "Try again" appears.
  await sandbox.addFault({ path: '/api/sessions/all', status: 500 });
  openRoute('Flow__Calls/Sessions', { token });
  await press('Try again');
  await press(/Duration: 18 minute\/s, 32 second\/s/);
  await waitForRoute('Flow__Chat/SessionReadOnlyChat', { token, directionSource: 'SessionBubble' });
});

it('opens a missed call that is still ongoing, or the list if there are several', async () => {
  const { own, daughters } = (await signIn()).records;
  const tenMinutes = 600_000;
  // The sandbox clock goes back while the session is created and then forward again, so the call
  // is already ten minutes old when the banner loads.
  await sandbox.post('/clock', { move: -tenMinutes });
  await sandbox.post(`/sessions/${own.token}`);
  await sandbox.post('/clock', { move: tenMinutes });
  openComponent(() => <ActiveSessionsBanner />);
  await screen.findByText('Ongoing call with Dr. Ramon Villareal');

  // A second ongoing session, for another patient record, changes the banner's text, and a press
  // now leads to a choice instead of straight to a call.
  await sandbox.post(`/sessions/${daughters.token}`);
  await press('Multiple Consultations Ongoing');
  await press(/Cristina Manalo/);
  await waitForRoute('Flow__Calls/Conference', { token: daughters.token, fromSession: true });
});
