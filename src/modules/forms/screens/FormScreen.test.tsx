/*
 * Tests the form screen through the running app: the tests open routes, type, press buttons, and
 * check the fields, the open routes and the recorded calls. Most of them use `DeliveryForm`, a
 * small form with two pages that is registered under the name `TEST`. Time is faked, so a test has
 * to advance the clock before the form exists and before delayed work shows its effect. The
 * registration, the request mock and the store are shared by the tests in this file.
 */
import { installFakeClock } from '@test/clock';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen } from '@testing-library/react';

import * as logging from '@/core/logging/logging';
import { dispatchFromRoute } from '@/core/navigation/dispatchFromRoute';
import { navigate } from '@/core/navigation/queue';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { authenticated, navigationRef } from '@/core/navigation/references';
import type { OpenRoute } from '@/core/navigation/returnTo';
import { StackActions } from '@/core/navigation/StackActions';
import type { RootState } from '@/core/store/rootReducer';
import { persistor, store } from '@/core/store/store';

import { BaseForm } from '../BaseForm';
import type { FormController } from '../controller/FormController';
import type { FormScreenState } from '../controller/types';
import { FormTypes } from '../formTypes';
import { Form } from '../slice';
import { dataObjectCreator } from '../useFormItems';
import { Test__ConditionalFields } from './Test__ConditionalFields';

type DeliveryFormTypes = { name: 'TEST'; props: { accountID: unknown } };

/**
 * Records what `submitForm` passes on, so that a test can check both the values and the number of
 * submits.
 */
const sendRequest = jest.fn();

/**
 * Name and Street are required and share the first page. Note is optional, has its cache setting
 * disabled, and sits alone on the second page, so the tests can move between pages and leave the
 * last one empty.
 */
class DeliveryForm extends BaseForm<DeliveryFormTypes> {
  static cacheEnabled = true;
  /**
   * The screen builds its key from this param: a new `orderid` restarts the form, while a change
   * of other params keeps the input.
   */
  static restartParams = ['orderid'];
  static mapStateToProps = (state: RootState) => ({ accountID: state.Account.accountId });

  getState(): Partial<FormScreenState<DeliveryFormTypes>> {
    return {
      title: 'Delivery',
      data: dataObjectCreator([
        { id: 'name', type: 'text', label: 'Name' },
        { id: 'street', type: 'text', label: 'Street' },
        { id: 'note', type: 'text', label: 'Note', optional: true, cacheSetting: { disabled: true } },
      ]),
      steps: [
        { name: 'Who and where', order: ['name', 'street'] },
        { name: 'More', order: ['note'] },
      ],
    };
  }

  /**
   * Street is left out of the call, so the expected arguments are the account, the name and the
   * note.
   */
  submitForm({ state: { data }, props }: FormController<DeliveryFormTypes>) {
    sendRequest(props.accountID, data.name?.value, data.note?.value);
  }
}
// `FormScreen` looks up the loader by `formType` and calls it to get the class, so the entry has
// to exist before a test opens the route.
FormTypes.TEST = () => DeliveryForm;

let clock: ReturnType<typeof installFakeClock>;

// Signing in comes before the fake clock is installed, so it doesn't depend on a test advancing
// the time.
beforeEach(async () => {
  await signIn();
  clock = installFakeClock();
});
afterEach(() => jest.restoreAllMocks());

/** The form is created when the entry animation of the screen has finished. */
const SETUP_DELAY_MS = 450;

/**
 * Without the advance, the form wouldn't be set up yet and the field queries that follow would
 * fail.
 */
async function openForm(params: object = { formType: 'TEST' }) {
  const renderResult = openRoute('FormScreen', params);
  await clock.advance(SETUP_DELAY_MS);
  return renderResult;
}

/**
 * `getByRole` throws if there isn't exactly one match, so each use also checks that the field is
 * on the current page.
 */
const getField = (name: string) => screen.getByRole('textbox', { name });
/**
 * Sets the whole text with one change event and doesn't blur the field. Tests that need the blur
 * fire it themselves.
 */
const enterText = (fieldName: string, text: string) =>
  fireEvent.change(getField(fieldName), { target: { value: text } });
const getButton = (name: string) => screen.getByRole('button', { name });
const pressButton = (name: string) => clock.user.click(getButton(name));

it('scrolls to the first missing field, keeps the values of all pages, and submits only once', async () => {
  const scrollTo = jest.fn();
  await openForm();
  // jsdom doesn't scroll, so the scroll container gets a mock that records the requested position.
  (getField('Name').closest('[class*=overflowY]') as Element).scrollTo = scrollTo;
  // jsdom has no layout either, so the offset is faked: 340 for an element that starts with the
  // text Street and contains an input, and 0 for others. `scrollToField` keeps a space of 100
  // above the field, which gives the expected `y` of 340 - 100 = 240.
  jest.spyOn(HTMLElement.prototype, 'offsetTop', 'get').mockImplementation(function (this: HTMLElement) {
    return this.textContent.startsWith('Street') && this.querySelector('input') ? 340 : 0;
  });

  enterText('Name', 'Ana');
  await pressButton('Continue');
  // The focus moves in the next animation frame, and 20 ms is enough for one frame at 60 per
  // second.
  await clock.advance(20);
  expect(getField('Street')).toBeInvalid();
  expect(getField('Street')).toHaveFocus();
  expect(scrollTo).toHaveBeenCalledWith({ y: 240, animated: true });

  enterText('Street', 'Rizal');
  await pressButton('Continue');
  enterText('Note', 'Ring twice');
  fireEvent.blur(getField('Note'));
  await pressButton('Back');
  expect(getField('Name')).toHaveValue('Ana');

  // The second click of the double click must not submit the page that the first click has opened.
  await clock.user.dblClick(getButton('Continue'));
  expect(getField('Note')).toHaveValue('Ring twice');
  expect(sendRequest).not.toHaveBeenCalled();
  // Two quick clicks must lead to one request, so the list of calls has exactly one entry.
  await clock.user.dblClick(getButton('Submit'));
  expect(sendRequest.mock.calls).toEqual([[store.getState().Account.accountId, 'Ana', 'Ring twice']]);
});

it('restores its draft, unless the draft has another version', async () => {
  const firstScreen = await openForm();
  enterText('Name', 'Ana');
  fireEvent.blur(getField('Name'));
  // Gives delayed writes of the draft time to run before the screen is unmounted.
  await clock.advance(1000);
  firstScreen.unmount();
  // Writes the pending state to `localStorage` at once, so the next line can check the stored
  // text.
  persistor.flush();
  expect(localStorage.getItem('state:Form')).toContain('Ana');

  const secondScreen = await openForm();
  expect(getField('Name')).toHaveValue('Ana');
  secondScreen.unmount();

  // The update replaces the whole draft of `TEST`, so the name is gone from the store. The street
  // is there, but under a version that differs from the form's, so the field has to stay empty.
  store.dispatch(Form.updateLastForm({ TEST: { __version: 7, street: 'Rizal' } }));
  expect(store.getState().Form.lastForm.TEST).not.toHaveProperty('name');
  await openForm();
  expect(getField('Street')).toHaveValue('');
});

// The text is entered without a blur, so the question can't depend on the blur to notice the
// input. Both ways out are covered: the Escape key and the close button.
it('asks before the patient leaves, even if the typed text has not been written to the form yet', async () => {
  await openForm();
  enterText('Name', 'Ana');
  await clock.user.keyboard('{Escape}');
  await clock.user.click(await screen.findByRole('button', { name: 'No, continue' }));
  expect(getField('Name')).toHaveValue('Ana');

  await pressButton('Close');
  await clock.user.click(await screen.findByRole('button', { name: 'Yes, exit' }));
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('asks before a link closes the form, and follows the link if the patient agrees', async () => {
  authenticated.current = true;
  await openForm();
  enterText('Name', 'Ana');
  // Each link has its own `linkID`, so the last check can tell that the second link was followed
  // and the refused first one was not kept for later.
  const followLink = async (linkID: string, buttonName: string) => {
    act(() => navigate({ name: 'Start', params: { linkID } } as unknown as QueuedRoute));
    const confirmationButton = await screen.findByRole('button', { name: buttonName });
    // The form is still open below the question, where `getByRole` doesn't find its fields.
    screen.getByDisplayValue('Ana');
    await clock.user.click(confirmationButton);
  };
  await followLink('first', 'No, continue');
  expect(getOpenRouteNames()).toEqual(['Start', 'FormScreen']);
  await followLink('second', 'Yes, exit');
  expect(getOpenRouteNames()).toEqual(['Start']);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ linkID: 'second' });
});

it.each(['HelpCenter', 'TEST'])(
  'opens a link to the form %s above the open form, without a question',
  async (formType) => {
    authenticated.current = true;
    await openForm();
    enterText('Name', 'Ana');
    // Three links add only two screens. The screen ID of a form from a link contains its params,
    // so `b` and `c` differ from each other and from the open form, while the second `c` returns
    // to the screen of the first.
    for (const orderid of ['b', 'c', 'c']) {
      act(() => navigate({ name: 'FormScreen', params: { formType, orderid } } as unknown as QueuedRoute));
      await clock.advance(1000);
    }
    expect(getOpenRouteNames()).toEqual(['Start', 'FormScreen', 'FormScreen', 'FormScreen']);
  },
);

it('closes the exit question even if the form below it has closed in the meantime', async () => {
  await openForm();
  enterText('Name', 'Ana');
  await pressButton('Close');
  const continueButton = await screen.findByRole('button', { name: 'No, continue' });
  // Index 0 is the start route, so index 1 is the form, with the exit question above it.
  const formRoute = navigationRef.getRootState()?.routes[1] as OpenRoute;
  // Removes the form while its question is still open. Pressing the button afterwards must close
  // the question and leave just the start route.
  act(() => dispatchFromRoute(formRoute, StackActions.pop()));
  await clock.user.click(continueButton);
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('returns to the open form for the same order, and restarts it for another order', async () => {
  const navigateToForm = async (orderid: string) => {
    // Navigates directly instead of through a link, so the screen ID is just the form type and the
    // open screen gets the new params. The key of the form then stays `["a"]` for the same order
    // and becomes `["b"]` for the other one.
    act(() => navigationRef.navigate('FormScreen', { formType: 'TEST', orderid }));
    await clock.advance(SETUP_DELAY_MS);
  };
  await openForm({ formType: 'TEST', orderid: 'a' });
  enterText('Name', 'Ana');
  await navigateToForm('a');
  expect(getField('Name')).toHaveValue('Ana');
  await navigateToForm('b');
  expect(getField('Name')).toHaveValue('');

  // The restarted form has no input, so it closes without a question. A single remaining route
  // also shows that no second form screen was opened.
  await pressButton('Close');
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('logs each page view and each button press once, with the name of the page', async () => {
  const screenTracker = jest.spyOn(logging, 'screenTracker');
  const logEvent = jest.fn();
  // `logEvent` takes the event name and returns a function that takes the data. The mock joins
  // both into one call, so that they can be compared together.
  jest.spyOn(logging, 'logEvent').mockImplementation((eventName) => (logData) => logEvent(eventName, logData));
  await openForm();
  enterText('Name', 'Ana');
  enterText('Street', 'Rizal');
  await pressButton('Continue');
  await clock.advance(100);
  const viewedPages = screenTracker.mock.calls.map(([pageName]) => pageName);
  // A page name is the form name followed by the step name without spaces: `TEST` and `Who and
  // where` give `TESTWhoandwhere`.
  expect(viewedPages).toEqual(['TESTWhoandwhere', 'TESTMore']);
  // The origin names the page on which the button was pressed, not the page that it opened.
  expect(logEvent.mock.calls).toEqual([['Click', { origin: 'TESTWhoandwhere_ContinueButton' }]]);
});

it('shows an error for an unknown form, and closes without `formType`', async () => {
  // No form has this name, so the screen falls back to `BaseForm`. Pressing its button must leave
  // the error message in place.
  const unknownFormScreen = await openForm({ formType: 'default' });
  await pressButton('Continue');
  expect(screen.getByText('Unable to present the target form')).toBeVisible();
  unknownFormScreen.unmount();

  // Without a form type, the screen goes back by itself instead of showing the error.
  await openForm({});
  expect(getOpenRouteNames()).toEqual(['Start']);
});

it('shows conditional fields only while their checkbox is ticked', async () => {
  // Swaps the class behind `TEST` for this test. `restoreAllMocks` brings `DeliveryForm` back
  // afterwards.
  jest.spyOn(FormTypes as Required<typeof FormTypes>, 'TEST').mockReturnValue(Test__ConditionalFields);
  await openForm();
  const toggleCheckbox = () => clock.user.click(screen.getByRole('checkbox', { name: 'Show other fields' }));
  await toggleCheckbox();
  expect(screen.getAllByRole('textbox', { name: /This is field #[12]/ })).toHaveLength(2);
  await toggleCheckbox();
  expect(screen.queryByRole('textbox')).toBeNull();
});
