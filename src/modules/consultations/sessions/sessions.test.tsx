import { control } from '@test/control';
import { showsRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';

import { Text } from '@/components/text/StyledText';
import { store } from '@/core/store/store';
import { getAllActiveSessions } from '@/modules/calls/service';
import { Call } from '@/modules/calls/slice';

import { ActiveSessionsBanner } from '../components/ActiveSessionsBanner';

it('lists past consultations after a failed try, and opens one to read', async () => {
  const { token } = (await signIn()).records.own;
  await control.fault({ path: '/api/sessions/all', status: 500 });
  openRoute('Flow__Calls/Sessions', { token });
  await press('Try again');
  await press(/Duration: 18 minute\/s, 32 second\/s/);
  await showsRoute('Flow__Chat/SessionReadOnlyChat', { token, directionSource: 'SessionBubble' });
});

it('leads back into a call once it was answered, and to the list when there are several', async () => {
  const { own, daughters } = (await signIn()).records;
  await control.post(`/sessions/${own.token}`);
  await new Promise<void>((any) => getAllActiveSessions({ any, override: true }));
  openComponent(() => (
    <ActiveSessionsBanner>
      <Text>No call</Text>
    </ActiveSessionsBanner>
  ));
  await screen.findByText('No call');
  act(() => void store.dispatch(Call.incomingCall({ token: own.token, _STATUS: 'rejected' })));
  await screen.findByText('Ongoing call with Dr. Ramon Villareal');

  await control.post(`/sessions/${daughters.token}`);
  getAllActiveSessions({ override: true });
  await press('Multiple Consultations Ongoing');
  await press(/Cristina Manalo/);
  await showsRoute('Flow__Calls/Conference', { token: daughters.token, fromSession: true });
});
