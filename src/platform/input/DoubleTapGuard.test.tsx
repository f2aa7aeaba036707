import { goTo, openApp, waitForRoute } from '@test/openApp';
import { signIn } from '@test/signIn';
import { createEvent, fireEvent, render, screen } from '@testing-library/react';

import { Button } from '@/components/buttons/Button';

import { DoubleTapGuard, ignorePressesForPreviousScreen } from './DoubleTapGuard';

/** `clickCount` is 2 for the second click of a double click. */
const clickButton = async (name: string, clickCount: number) =>
  fireEvent.click(await screen.findByRole('button', { name }), { detail: clickCount });

it('goes back only one screen for a double click on "Back"', async () => {
  await signIn();
  await openApp();
  await goTo('Account/MyProfiles');
  await goTo('Flow__Accounts/AccountProfile');

  await clickButton('Back', 1);
  await clickButton('Back', 2);
  await waitForRoute('Account/MyProfiles');
  await clickButton('Back', 1);
  await waitForRoute('Tabbed/Home');
});

it('accepts quick clicks on one screen, and ignores a click from before the screen appeared', async () => {
  const handlePress = jest.fn();
  render(
    <DoubleTapGuard>
      <Button title="More" onPress={handlePress} />
    </DoubleTapGuard>,
  );
  ignorePressesForPreviousScreen();
  const button = screen.getByRole('button', { name: 'More' });
  const earlyClick = createEvent.click(button, { detail: 1 });
  Object.defineProperty(earlyClick, 'timeStamp', { value: 0 });
  fireEvent(button, earlyClick);
  expect(handlePress).not.toHaveBeenCalled();
  for (const clickCount of [1, 2, 3]) await clickButton('More', clickCount);
  expect(handlePress).toHaveBeenCalledTimes(3);
});
