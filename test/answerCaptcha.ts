import { act, screen } from '@testing-library/react';

import { control } from './control';

/**
 * Solves the captcha that the screen shows, or ends it with "cancel", "expired" or "error". The captcha page doesn't run
 * in tests, so this function sends its message to the app.
 */
export async function answerCaptcha(outcome = 'token') {
  const { src, contentWindow } = await screen.findByTitle<HTMLIFrameElement>('Captcha');
  const { answer: token } = await control.post<{ answer: string }>('/captcha');
  const message = new MessageEvent('message', {
    data: { kind: outcome, token },
    origin: new URL(src).origin,
    source: contentWindow,
  });
  act(() => {
    window.dispatchEvent(message);
  });
}
