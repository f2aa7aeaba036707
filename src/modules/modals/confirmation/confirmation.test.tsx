import { openRouteNames, openScreen } from '@test/openScreen';
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { modalRoutes } from '../routes';
import { ModalKeys } from './constants';
import type { ConfirmationParams } from './types';

const Page = () => null;
const page = (name: string) => ({ name, getComponent: () => Page });
const go = (name: string, params?: object) =>
  act(() => navigationRef.current?.dispatch({ type: 'NAVIGATE', payload: { name, params } }));
const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => userEvent.dblClick(button(name));

/** Asks over the second of two screens. */
function ask(params?: ConfirmationParams) {
  const others = ['Home', 'Form', 'FormScreen'].map(page);
  openScreen([...others, ...(modalRoutes.modals ?? [])]);
  go('Form', { kept: 1 });
  const { key, name } = navigationRef.getCurrentRoute() ?? { key: '', name: '' };
  go('Modal__Confirmation', { prevState: { key, name }, ...params });
}

it.each([
  ['No, continue', 'PRIMARY'],
  ['Yes, exit', 'SECONDARY'],
])('answers the screen that asked when "%s" is pressed', async (title, value) => {
  // @ts-expect-error: no such key compiles, but a saved request may still bring one
  ask({ heading: 'Are you sure?', __sourceRequest: 'leaving', __modifierKey: 'unknown' });
  expect(screen.getByRole('dialog', { name: 'Are you sure?' })).toBeVisible();
  await press(title);
  expect(openRouteNames()).toEqual(['Home', 'Form']);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({
    kept: 1,
    leaving: { __selectorSource: 'Modal__Confirmation', value },
  });
});

it('closes and answers nobody without a name for the answer', async () => {
  ask();
  await press('Yes, exit');
  expect(openRouteNames()).toEqual(['Home', 'Form']);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ kept: 1 });
});

it('runs what the caller passes once, and leaves the closing to it', async () => {
  // The router would rather have no functions among the parameters.
  jest.spyOn(console, 'warn').mockImplementation();
  const PrimaryAction = jest.fn();
  ask({ PrimaryAction, __sourceRequest: 'leaving', primaryActionTitle: 'Remove' });
  await press('Remove');
  expect(PrimaryAction.mock.calls).toEqual([[]]);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(openRouteNames()).toEqual(['Home', 'Form', 'Modal__Confirmation']);
});

it('deletes the account only after the exact word', async () => {
  ask({ __modifierKey: ModalKeys.Accounts__AccountDeletion });
  const field = screen.getByRole('textbox', { name: 'Enter DELETE to continue' });
  for (const word of ['', 'delete', 'DELETE ', ' DELETE']) {
    fireEvent.change(field, { target: { value: word } });
    expect(button('Yes, delete')).toBeDisabled();
  }
  fireEvent.click(button('Yes, delete'));
  expect(store.getState().System.settings.isAccountDeleting).toBeUndefined();

  fireEvent.change(field, { target: { value: 'DELETE' } });
  await press('Yes, delete');
  expect(store.getState().System.settings.isAccountDeleting).toBe(true);
});

it.each([
  ['No, cancel', ['Home', 'Form']],
  ['Yes, leave', ['Home']],
])('asks before a call is left; "%s" leads to %j', async (title, open) => {
  ask({ __modifierKey: ModalKeys.Calls__LeaveCall });
  await press(title);
  expect(openRouteNames()).toEqual(open);
});

it.each([
  [{ programStatus: -1 }, 'Enter Access Code', 'Modal__LongTextForm', 'Pre-Register', 'FormScreen'],
  [{ programStatus: -1, hasPreRegistered: true }, 'Enter Access Code', 'Modal__LongTextForm', 'Okay', 'Form'],
  [{}, 'Okay', 'Form', 'Pre-Register', 'FormScreen'],
  [{ hasPreRegistered: true }, null, '', 'Okay', 'Form'],
])('offers the program to %j', async (params, secondary, secondaryLeadsTo, primary, primaryLeadsTo) => {
  const open = () => ask({ __modifierKey: ModalKeys.Quorvela, ...params });
  open();
  expect(screen.getAllByRole('button').map((each) => each.textContent)).toEqual([secondary, primary].filter(Boolean));
  await press(primary);
  expect(openRouteNames()?.at(-1)).toBe(primaryLeadsTo);
  if (!secondary) return;
  go('Modal__Confirmation', { __modifierKey: ModalKeys.Quorvela, ...params });
  await press(secondary);
  expect(openRouteNames()?.at(-1)).toBe(secondaryLeadsTo === 'Form' ? primaryLeadsTo : secondaryLeadsTo);
});
