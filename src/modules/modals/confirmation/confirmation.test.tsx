/*
 * Opens the modal routes above empty screens, answers the question, and checks which screens
 * remain, which params come back and what the store contains. `openConfirmation` builds the stack
 * Home, Form, Modal__Confirmation and passes the key and name of Form as `prevState`, so that an
 * answer has a screen to return to. The answers are given with `doublePress`, so the tests also
 * cover an impatient second press.
 */
import { getOpenRouteNames, openScreen } from '@test/openScreen';
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { modalRoutes } from '../routes';
import { ModalKeys } from './constants';
import type { ConfirmationParams } from './types';

const EmptyScreen = () => null;
const createRoute = (name: string) => ({ name, getComponent: () => EmptyScreen });
/**
 * `act` applies the updates from the navigation before it returns, so a test can query the new
 * screen at once.
 */
const navigate = (name: string, params?: object) =>
  act(() => navigationRef.current?.dispatch({ type: 'NAVIGATE', payload: { name, params } }));
const getButton = (name: string) => screen.getByRole('button', { name });
/**
 * If the second press also ran the action, a mock would record two calls, or one screen too many
 * could close.
 */
const doublePress = (name: string) => userEvent.dblClick(getButton(name));

/** Opens the confirmation above the screen "Form", which is above the screen "Home". */
function openConfirmation(params?: ConfirmationParams) {
  // `FormScreen` stays closed at first. It has to exist because the program confirmation can lead
  // there.
  const otherRoutes = ['Home', 'Form', 'FormScreen'].map(createRoute);
  openScreen([...otherRoutes, ...(modalRoutes.modals ?? [])]);
  navigate('Form', { kept: 1 });
  // Must be read before the confirmation opens, while Form is still the current route.
  const { key, name } = navigationRef.getCurrentRoute() ?? { key: '', name: '' };
  navigate('Modal__Confirmation', { prevState: { key, name }, ...params });
}

it.each([
  ['No, continue', 'PRIMARY'],
  ['Yes, exit', 'SECONDARY'],
])('returns the pressed button "%s" to the screen below', async (title, value) => {
  // @ts-expect-error: the compiler rejects unknown keys, but a saved route can still contain one
  openConfirmation({ heading: 'Are you sure?', __sourceRequest: 'leaving', __modifierKey: 'unknown' });
  expect(screen.getByRole('dialog', { name: 'Are you sure?' })).toBeVisible();
  await doublePress(title);
  expect(getOpenRouteNames()).toEqual(['Home', 'Form']);
  // The answer arrives under the name from `__sourceRequest`, and the params that Form already had
  // are kept.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({
    kept: 1,
    leaving: { __selectorSource: 'Modal__Confirmation', value },
  });
});

it('only closes if the screen below doesn’t request a result', async () => {
  openConfirmation();
  await doublePress('Yes, exit');
  expect(getOpenRouteNames()).toEqual(['Home', 'Form']);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ kept: 1 });
});

it('runs the action from the route params once, and doesn’t close by itself', async () => {
  // The navigation library warns about functions in route params.
  jest.spyOn(console, 'warn').mockImplementation();
  const PrimaryAction = jest.fn();
  openConfirmation({ PrimaryAction, __sourceRequest: 'leaving', primaryActionTitle: 'Remove' });
  await doublePress('Remove');
  // `[[]]` means one call without arguments. It fails for a second call, and also if `isConfirmed`
  // is passed on to the action.
  expect(PrimaryAction.mock.calls).toEqual([[]]);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(getOpenRouteNames()).toEqual(['Home', 'Form', 'Modal__Confirmation']);
});

it('deletes the account only after the patient has typed the exact word', async () => {
  openConfirmation({ __modifierKey: ModalKeys.Accounts__AccountDeletion });
  const field = screen.getByRole('textbox', { name: 'Enter DELETE to continue' });
  // A different case or a space around the word must count as wrong, so the comparison must
  // neither trim the text nor ignore case.
  for (const wrongWord of ['', 'delete', 'DELETE ', ' DELETE']) {
    fireEvent.change(field, { target: { value: wrongWord } });
    expect(getButton('Yes, delete')).toBeDisabled();
  }
  // A press on the disabled button must leave the setting untouched, so it is still undefined
  // instead of false.
  fireEvent.click(getButton('Yes, delete'));
  expect(store.getState().System.settings.isAccountDeleting).toBeUndefined();

  fireEvent.change(field, { target: { value: 'DELETE' } });
  await doublePress('Yes, delete');
  expect(store.getState().System.settings.isAccountDeleting).toBe(true);
});

// "No" removes only the confirmation. "Yes" also removes Form, which takes the place of the call's
// screen here.
it.each([
  ['No, cancel', ['Home', 'Form']],
  ['Yes, leave', ['Home']],
])('asks before the patient leaves a call: after "%s", the open screens are %j', async (title, routeNames) => {
  openConfirmation({ __modifierKey: ModalKeys.Calls__LeaveCall });
  await doublePress(title);
  expect(getOpenRouteNames()).toEqual(routeNames);
});

type ProgramCase = {
  params: { programStatus?: number; hasPreRegistered?: boolean };
  /** The title of each button, and the screen that is open after a press on it. */
  primary: [title: string, nextScreen: string];
  /**
   * Missing if the confirmation should show only the primary button.
   */
  secondary?: [title: string, nextScreen: string];
};

// In the third case, "Okay" ends at FormScreen, not at Form: the primary button has already led
// there, and "Okay" then closes only the second confirmation.
it.each<ProgramCase>([
  {
    params: { programStatus: -1 },
    primary: ['Pre-Register', 'FormScreen'],
    secondary: ['Enter Access Code', 'Modal__LongTextForm'],
  },
  {
    params: { programStatus: -1, hasPreRegistered: true },
    primary: ['Okay', 'Form'],
    secondary: ['Enter Access Code', 'Modal__LongTextForm'],
  },
  { params: {}, primary: ['Pre-Register', 'FormScreen'], secondary: ['Okay', 'FormScreen'] },
  { params: { hasPreRegistered: true }, primary: ['Okay', 'Form'] },
])('offers the program to a patient with $params', async ({ params, primary, secondary }) => {
  const modalParams = { __modifierKey: ModalKeys.Quorvela, ...params };
  openConfirmation(modalParams);
  // The secondary title comes first because `ConfirmationModal` renders that button before the
  // primary one.
  const buttonTitles = screen.getAllByRole('button').map(({ textContent }) => textContent);
  expect(buttonTitles).toEqual(secondary ? [secondary[0], primary[0]] : [primary[0]]);
  await doublePress(primary[0]);
  expect(getOpenRouteNames()?.at(-1)).toBe(primary[1]);
  if (!secondary) return;
  // The second confirmation opens above the screen that the first one has led to.
  navigate('Modal__Confirmation', modalParams);
  await doublePress(secondary[0]);
  expect(getOpenRouteNames()?.at(-1)).toBe(secondary[1]);
});
