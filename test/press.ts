import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

type Name = string | RegExp;

const clickElement = async (role: string, name?: Name) => userEvent.click(await screen.findByRole(role, { name }));

export const press = (name: Name) => clickElement('button', name);

export async function pressWhenEnabled(name: Name) {
  await waitFor(() => expect(screen.getByRole('button', { name })).toBeEnabled());
  await press(name);
}

export const choose = (name: Name) => clickElement('radio', name);
/** Waits for the checkbox with this name, and ticks it. Without a name, the screen must have only one checkbox. */
export const tick = (name?: Name) => clickElement('checkbox', name);
