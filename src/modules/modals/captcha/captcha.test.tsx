/*
 * Tests the captcha modal from the opening screen to the result that this screen receives. Each
 * test opens the modal above `Caller`, plays the part of the captcha page by dispatching window
 * messages, and then checks the current route or what is displayed. Tokens that must pass
 * validation come from the sandbox, because the modal exchanges them for a code there. Invented
 * tokens serve for the cases that skip validation or have to fail.
 */
import { useRoute } from '@react-navigation/native';
import { openScreen } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';

import { modalRoutes } from '../routes';
import type { CaptchaParams } from './types';

/**
 * Message events carry an origin without a path, so the path of the captcha URL has to be dropped.
 */
const captchaOrigin = new URL(settings.captchaURL).origin;

/** The screen that opens the captcha. Shows its route params, which contain the result. */
const Caller = () => <p>{JSON.stringify(useRoute().params)}</p>;

/**
 * `kept` is a param that `Caller` has from the start. It shows whether the result is merged into
 * the existing params or replaces them.
 */
function openCaptcha(params: CaptchaParams['params']) {
  openScreen([{ name: 'Caller', getComponent: () => Caller }, ...(modalRoutes.modals ?? [])], 'Caller', { kept: 1 });
  // Read this before navigating. Afterwards, the current route would be the captcha itself.
  const prevRoute = navigationRef.getCurrentRoute();
  act(() =>
    navigationRef.current?.dispatch({
      type: 'NAVIGATE',
      payload: { name: 'Modal__Captcha', params: { prevRoute, params } },
    }),
  );
}

const getCaptchaFrame = () => screen.getByTitle<HTMLIFrameElement>('Captcha');

/** The captcha's page doesn't run in this test, so the test sends the page's messages. */
function postMessage(data: object, { origin = captchaOrigin, source = getCaptchaFrame().contentWindow } = {}) {
  // By default, the message seems to come from the displayed frame. Looking up that frame throws
  // if the modal shows no captcha page at that moment.
  act(() => void window.dispatchEvent(new MessageEvent('message', { data, origin, source })));
}

async function createSolvedMessage() {
  const { answer } = await sandbox.post<{ answer: string }>('/captcha');
  return { kind: 'token', token: answer };
}

/**
 * The modal closes asynchronously when the token is validated first, so wait for the route before
 * reading its params.
 */
async function waitForResult() {
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Caller'));
  return navigationRef.getCurrentRoute()?.params;
}

it('returns a code for a solved captcha', async () => {
  openCaptcha({ action: 'login' });
  expect(getCaptchaFrame().src).toBe(`${settings.captchaURL}?sitekey=${settings.captchaKey}`);
  postMessage(await createSolvedMessage());
  // `toEqual` also rules out extra params. The pattern has no anchors, so it accepts a code of 20
  // or more characters.
  expect(await waitForResult()).toEqual({ kept: 1, action: 'login', code: expect.stringMatching(/.{20}/) });
});

it('ignores a press on the background while the captcha is being validated', async () => {
  openCaptcha({ action: 'login' });
  postMessage(await createSolvedMessage());
  // The token has already set the status to `finished`, which disables the background. Otherwise,
  // this press would cancel and the action would be "captcha_cancel".
  fireEvent.click(screen.getByTestId('besideModal'));
  expect(await waitForResult()).toMatchObject({ action: 'login' });
});

it('returns the captcha’s own token if the next request validates it', async () => {
  openCaptcha({ action: 'update', skipValidate: true, siteKey: 'another' });
  expect(getCaptchaFrame().src).toBe(`${settings.captchaURL}?sitekey=another`);
  postMessage({ kind: 'token', token: 'unvalidated token' });
  expect(await waitForResult()).toMatchObject({ action: 'update', code: 'unvalidated token' });
});

// With `skipValidate`, an accepted token would close the modal within `postMessage`, so the final
// check needs no waiting.
it('ignores messages from other pages, and unknown messages', async () => {
  openCaptcha({ action: 'login', skipValidate: true });
  postMessage({ kind: 'token', token: 'forged' }, { origin: 'https://elsewhere.example' });
  postMessage({ kind: 'token', token: 'forged' }, { source: window });
  postMessage({ kind: 'made up' });
  expect(navigationRef.getCurrentRoute()?.name).toBe('Modal__Captcha');
});

it('shows the page only after its "ready" message, and an error if that message is missing', async () => {
  openCaptcha({ action: 'login' });
  // The load event starts the short timeout for the "ready" message, which then leads to the
  // alert.
  fireEvent.load(getCaptchaFrame());
  expect(getCaptchaFrame()).not.toBeVisible();
  expect(await screen.findByRole('alert')).toBeVisible();
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  // Retry mounts a new page that starts out hidden again, so it needs its own "ready" message.
  postMessage({ kind: 'ready' });
  expect(getCaptchaFrame()).toBeVisible();
});

// The two errors take different paths: the expired outcome fails at once, the unknown token only
// when the validation rejects it. After each, Retry must make the modal accept outcomes again.
it('starts a new challenge after an expired captcha or a rejected token', async () => {
  openCaptcha({ action: 'login' });
  postMessage({ kind: 'expired' });
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  postMessage({ kind: 'token', token: 'unknown to the server' });
  expect(await screen.findByRole('alert')).toHaveTextContent('An error has occurred, please try again.');
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  postMessage(await createSolvedMessage());
  expect(await waitForResult()).toMatchObject({ code: expect.any(String) });
});

it.each([
  ['the captcha’s own button', () => postMessage({ kind: 'cancel' })],
  [
    'a press on the background after an error',
    () => {
      postMessage({ kind: 'error' });
      // In the error state, the background is enabled again, and a press on it cancels.
      fireEvent.click(screen.getByTestId('besideModal'));
    },
  ],
  ['the back key', () => void fireEvent.keyUp(document.body, { key: 'Escape' })],
  [
    'the back key while the captcha is being validated',
    async () => {
      postMessage(await createSolvedMessage());
      fireEvent.keyUp(document.body, { key: 'Escape' });
      // Wait for the response, which must not replace the result.
      await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
    },
  ],
])('returns "captcha_cancel" if the patient cancels with %s', async (_, cancel) => {
  openCaptcha({ action: 'register', more: true });
  await cancel();
  // The result is spread over the params, so "captcha_cancel" replaces "register" while the
  // unrelated field `more` survives.
  expect(await waitForResult()).toEqual({ kept: 1, more: true, action: 'captcha_cancel', code: null });
});
