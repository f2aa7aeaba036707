import { goTo, openApp, waitForRoute } from '@test/openApp';
import { signIn } from '@test/signIn';
import { createEvent, fireEvent, render, screen } from '@testing-library/react';

import { Button } from '@/components/buttons/Button';

import { DoubleTapGuard, notifyScreenChange } from './DoubleTapGuard';

const tap = async (name: string, count: number) =>
  fireEvent.click(await screen.findByRole('button', { name }), { detail: count });

it('goes back one screen at a double tap', async () => {
  await signIn();
  await openApp();
  await goTo('Account/MyProfiles');
  await goTo('Flow__Accounts/AccountProfile');

  await tap('Back', 1);
  await tap('Back', 2);
  await waitForRoute('Account/MyProfiles');
  await tap('Back', 1);
  await waitForRoute('Tabbed/Home');
});

it('counts every quick press on one screen, but none that began before it was drawn', async () => {
  const add = jest.fn();
  render(
    <DoubleTapGuard>
      <Button title="More" onPress={add} />
    </DoubleTapGuard>,
  );
  notifyScreenChange();
  const button = screen.getByRole('button', { name: 'More' });
  const early = createEvent.click(button, { detail: 1 });
  Object.defineProperty(early, 'timeStamp', { value: 0 });
  fireEvent(button, early);
  expect(add).not.toHaveBeenCalled();
  for (const count of [1, 2, 3]) await tap('More', count);
  expect(add).toHaveBeenCalledTimes(3);
});
