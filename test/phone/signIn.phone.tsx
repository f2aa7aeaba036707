import { sandbox } from '@test/sandbox';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';

import { expectNoBrowserOnlyContent, longTimeout, openApp } from './phoneApp';

it('lets the patient sign in, with all fields and buttons labelled for screen readers', async () => {
  const { mobilenumber } = await sandbox.createAccount();
  await openApp();

  const numberField = await screen.findByLabelText('Mobile Number', {}, longTimeout);
  await fireEvent.changeText(numberField, mobilenumber.replace('+63', ''));
  await fireEvent.press(await screen.findByRole('button', { name: 'Continue', disabled: false }, longTimeout));

  const captchaPage = await waitFor(() => {
    const [webView] = screen.container.queryAll(
      ({ props }) => props.accessibilityLabel === 'Captcha' && props.onMessage,
    );
    if (!webView) throw new Error('The app shows no captcha.');
    return webView;
  }, longTimeout);
  const { answer: token } = await sandbox.post<{ answer: string }>('/captcha');
  const data = JSON.stringify({ kind: 'token', token });
  await fireEvent(captchaPage, 'message', { nativeEvent: { url: settings.captchaURL, data } });

  const codeField = await screen.findByLabelText(/code sent to/, {}, longTimeout);
  const { code } = await sandbox.get<{ code: string }>(`/codes/${mobilenumber}`);
  await fireEvent.changeText(codeField, code);

  await waitFor(() => expect(navigationRef.getRootState()?.routes[0]?.name).toBe('Tabbed'), longTimeout);
  expectNoBrowserOnlyContent();
});
