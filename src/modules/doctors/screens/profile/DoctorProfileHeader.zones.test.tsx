/*
 * Checks that the last-seen text goes by calendar day, not by elapsed time: at 8:00, a visit at
 * 22:00, only ten hours earlier, already counts as yesterday.
 */
import { render, screen } from '@testing-library/react';

import { DoctorProfileHeader } from './DoctorProfileHeader';

it.each([
  ['2030-01-09T00:10:00+08:00', 'today'],
  ['2030-01-08T22:00:00+08:00', 'yesterday'],
])('on January 9 at 8:00, a doctor with lastSeen %s was last seen %s', (lastSeen, dayText) => {
  jest.useFakeTimers({ now: Date.parse('2030-01-09T08:00:00+08:00') });
  render(<DoctorProfileHeader doctor={{ lastSeen }} isOnline={false} />);
  expect(screen.getByText(/^Last seen/)).toHaveTextContent(`Last seen ${dayText}`);
});
