import { control } from '@test/control';
import { pullDown } from '@test/drag';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { getServerTime } from '@/core/serverTime';

it('shows days and hours as in Manila, and what went wrong until it is mended', async () => {
  // There the next day has begun.
  await control.post('/clock', { set: '2031-05-01T16:30:00.000Z' });
  await signIn();
  await getServerTime();
  openRoute('Tabbed');

  const today = await screen.findByText('Fri, May 2, 2031 • 9:30 PM');
  const nextWeek = await screen.findByText('Fri, May 9, 2031 • 9:30 AM');
  const upcoming = screen.getByRole('heading', { name: 'Upcoming' });
  // The one above that heading, the other below.
  expect(upcoming.compareDocumentPosition(today)).toBe(Node.DOCUMENT_POSITION_PRECEDING);
  expect(upcoming.compareDocumentPosition(nextWeek)).toBe(Node.DOCUMENT_POSITION_FOLLOWING);

  await control.fault({ path: '/api/patient/account', status: 500 });
  await pullDown(today);
  expect(await screen.findByRole('alert')).toHaveTextContent('Your appointments could not be refreshed.');
  await press('Try again');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});
