import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

type Name = string | RegExp;

const click = async (role: string, name?: Name) => userEvent.click(await screen.findByRole(role, { name }));

/** Presses a button as soon as it is there. */
export const press = (name: Name) => click('button', name);
export const choose = (name: Name) => click('radio', name);
export const tick = (name?: Name) => click('checkbox', name);
