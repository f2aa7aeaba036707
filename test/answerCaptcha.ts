import { act, screen } from '@testing-library/react';

import { control } from './control';

/**
 * Solves the captcha over the screen, or ends it in another way: "cancel", "expired" or "error". Its page doesn't run in
 * tests, so this tells the app what the page would.
 */
export async function answerCaptcha(kind = 'token') {
  const { src, contentWindow: source } = await screen.findByTitle<HTMLIFrameElement>('Captcha');
  const { answer: token } = await control.post<{ answer: string }>('/captcha');
  act(() => {
    window.dispatchEvent(new MessageEvent('message', { data: { kind, token }, origin: new URL(src).origin, source }));
  });
}
