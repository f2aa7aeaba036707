import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import user from '@testing-library/user-event';

import { settings } from '@/core/config';
import { isSecureURL } from '@/core/urls';

import { WomensHealthSection } from './components/WomensHealthSection';

test('a banner leads to its campaign’s doctors, whose bookings are credited to it', async () => {
  await signIn();
  openComponent(() => <WomensHealthSection featuredVideoProps={{}} />);
  await user.click(await screen.findByRole('button', { name: 'Promote Emotional & Mental Wellbeing' }));
  const [first] = await screen.findAllByRole('group', { name: /^Dr\./ });
  expect(first).toHaveTextContent(/Psychiatry • \d+ years/);
  await user.click(screen.getAllByRole('button', { name: 'Book Appointment' })[0] as HTMLElement);
  await waitForRoute('FormScreen', { formType: 'BookingAppointment', _referrer: 'VEZOD_25EMW' });
});

test.each([
  ['https://videos.example/1', true],
  [`${settings.filesURL}a.mp4`, true],
  [settings.filesURL.replace('localhost', 'localhost.example'), false],
  [settings.filesURL.replace('://', '://evil.'), false],
  ['javascript:alert(1)', false],
])('may a video or a programme be opened at %s? %s', (address, isSecure) => {
  expect(isSecureURL(address)).toBe(isSecure);
});
