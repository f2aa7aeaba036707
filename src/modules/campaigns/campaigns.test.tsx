/*
 * Follows a campaign from its banner to the booking form, where the campaign's id has to arrive as
 * `_referrer`, and checks separately which URLs `isSecureURL` accepts.
 */
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import user from '@testing-library/user-event';

import { settings } from '@/core/config';
import { isSecureURL } from '@/core/urls';

import { WomensHealthSection } from './components/WomensHealthSection';

test('a banner opens the doctors of its campaign, and their bookings name the campaign as the referrer', async () => {
  await signIn();
  openComponent(() => <WomensHealthSection featuredVideoProps={{}} />);
  await user.click(await screen.findByRole('button', { name: 'Promote Emotional & Mental Wellbeing' }));
  const [firstDoctorCard] = await screen.findAllByRole('group', { name: /^Dr\./ });
  expect(firstDoctorCard).toHaveTextContent(/Psychiatry • \d+ years/);
  await user.click(screen.getAllByRole('button', { name: 'Book Appointment' })[0] as HTMLElement);
  await waitForRoute('FormScreen', { formType: 'BookingAppointment', _referrer: 'VEZOD_25EMW' });
});

// The two changed `filesURL` rows keep most of the accepted address but alter its host, by a
// suffix or a subdomain. `replace` changes nothing if its text is absent, so the first of them
// relies on 'localhost' in the test settings.
test.each([
  ['https://videos.example/1', true],
  [`${settings.filesURL}a.mp4`, true],
  [settings.filesURL.replace('localhost', 'localhost.example'), false],
  [settings.filesURL.replace('://', '://evil.'), false],
  ['javascript:alert(1)', false],
])('for the URL %s, isSecureURL returns %s', (url, isSecure) => {
  expect(isSecureURL(url)).toBe(isSecure);
});
