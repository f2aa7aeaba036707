import { useRoute } from '@react-navigation/native';
import { control } from '@test/control';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';

import { modalRoutes } from '../routes';
import type { CaptchaParams } from './types';

const captchaOrigin = new URL(settings.captchaURL).origin;

/** A screen that shows its parameters, as any answer comes among them. */
const Asking = () => <p>{JSON.stringify(useRoute().params)}</p>;

function ask(params: CaptchaParams['params']) {
  openScreen([{ name: 'Asking', getComponent: () => Asking }, ...(modalRoutes.modals ?? [])], 'Asking', { kept: 1 });
  const prevRoute = navigationRef.getCurrentRoute();
  act(() =>
    navigationRef.current?.dispatch({
      type: 'NAVIGATE',
      payload: { name: 'Modal__Captcha', params: { prevRoute, params } },
    }),
  );
}

const page = () => screen.getByTitle<HTMLIFrameElement>('Captcha');

/** The challenge's page doesn't run here, so the test posts what it would post. */
const post = (data: object, origin = captchaOrigin, source: unknown = page().contentWindow) =>
  act(() => void window.dispatchEvent(new MessageEvent('message', { data, origin, source: source as Window })));

const solve = async () => ({ kind: 'token', token: (await control.post<{ answer: string }>('/captcha')).answer });

const answered = async () => {
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Asking'));
  return navigationRef.getCurrentRoute()?.params;
};

it('exchanges the answer for a code, and gives that to the screen that asked', async () => {
  ask({ action: 'login' });
  expect(page().src).toBe(`${settings.captchaURL}?sitekey=${settings.captchaKey}`);
  post(await solve());
  expect(await answered()).toEqual({ kept: 1, action: 'login', code: expect.stringMatching(/.{20}/) });
});

it('is not left by a second touch, while the answer is being checked', async () => {
  ask({ action: 'login' });
  post(await solve());
  fireEvent.click(screen.getByTestId('besideModal'));
  expect(await answered()).toMatchObject({ action: 'login' });
});

it('gives the challenge’s own answer where the server checks it later', async () => {
  ask({ action: 'update', skipValidate: true, siteKey: 'another' });
  expect(page().src).toBe(`${settings.captchaURL}?sitekey=another`);
  post({ kind: 'token', token: 'as it came' });
  expect(await answered()).toMatchObject({ action: 'update', code: 'as it came' });
});

it('listens to nobody but the challenge’s page', async () => {
  ask({ action: 'login', skipValidate: true });
  post({ kind: 'token', token: 'forged' }, 'https://elsewhere.example');
  post({ kind: 'token', token: 'forged' }, captchaOrigin, window);
  post({ kind: 'made up' });
  expect(navigationRef.getCurrentRoute()?.name).toBe('Modal__Captcha');
});

it('shows the challenge when it has told that it is there, and no page that stands in its place', async () => {
  ask({ action: 'login' });
  fireEvent.load(page());
  expect(page()).not.toBeVisible();
  expect(await screen.findByRole('alert')).toBeVisible();
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  post({ kind: 'ready' });
  expect(page()).toBeVisible();
});

it('starts anew after a failure', async () => {
  ask({ action: 'login' });
  post({ kind: 'expired' });
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  post({ kind: 'token', token: 'unknown to the server' });
  expect(await screen.findByRole('alert')).toHaveTextContent('An error has occurred, please try again.');
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  post(await solve());
  expect(await answered()).toMatchObject({ code: expect.any(String) });
});

it.each([
  ['its own button', () => post({ kind: 'cancel' })],
  [
    'a touch beside the failure',
    () => {
      post({ kind: 'error' });
      fireEvent.click(screen.getByTestId('besideModal'));
    },
  ],
  ['the back key', () => void fireEvent.keyUp(document.body, { key: 'Escape' })],
  [
    'the back key, while its answer is being checked',
    async () => {
      post(await solve());
      fireEvent.keyUp(document.body, { key: 'Escape' });
      await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
    },
  ],
])('tells the screen that asked when somebody leaves by %s', async (_, leave) => {
  ask({ action: 'register', more: true });
  await leave();
  expect(await answered()).toEqual({ kept: 1, more: true, action: 'captcha_cancel', code: null });
});
