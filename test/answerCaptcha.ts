import { act, screen } from '@testing-library/react';

import { sandbox } from './sandbox';

/**
 * Solves the captcha on the screen. The captcha page doesn't run in tests, so this function sends the page's message to
 * the app: "token" for a solved captcha, or "cancel", "expired" or "error".
 */
export async function answerCaptcha(messageKind = 'token') {
  const { src, contentWindow } = await screen.findByTitle<HTMLIFrameElement>('Captcha');
  const { answer: token } = await sandbox.post<{ answer: string }>('/captcha');
  const message = new MessageEvent('message', {
    data: { kind: messageKind, token },
    origin: new URL(src).origin,
    source: contentWindow,
  });
  act(() => {
    window.dispatchEvent(message);
  });
}
