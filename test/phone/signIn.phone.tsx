import { control } from '@test/control';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';

import { browserOnly, longTimeout, openApp } from './onAPhone';

it('signs in by hand, finding each thing by its role or name as a screen reader does', async () => {
  const { mobilenumber } = await control.newAccount();
  await openApp();

  await fireEvent.changeText(await screen.findByLabelText('Mobile Number', {}, longTimeout), mobilenumber.slice(3));
  await fireEvent.press(await screen.findByRole('button', { name: 'Continue', disabled: false }, longTimeout));

  const page = await waitFor(() => {
    const [view] = screen.container.queryAll(({ props }) => props.accessibilityLabel === 'Captcha' && props.onMessage);
    if (!view) throw new Error('No captcha yet.');
    return view;
  }, longTimeout);
  const { answer: token } = await control.post<{ answer: string }>('/captcha');
  const data = JSON.stringify({ kind: 'token', token });
  await fireEvent(page, 'message', { nativeEvent: { url: settings.captchaURL, data } });

  const entry = await screen.findByLabelText(/code sent to/, {}, longTimeout);
  const { code } = await control.get<{ code: string }>(`/codes/${mobilenumber}`);
  await fireEvent.changeText(entry, code);

  await waitFor(() => expect(navigationRef.getRootState()?.routes[0]?.name).toBe('Tabbed'), longTimeout);
  expect(browserOnly()).toEqual({ elements: [], styles: [] });
});
