import { installFakeClock } from '@test/clock';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen } from '@testing-library/react';

import * as logging from '@/core/logging/logging';
import { dispatchFrom } from '@/core/navigation/dispatchFrom';
import { navigate } from '@/core/navigation/queue';
import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { authenticated, navigationRef } from '@/core/navigation/references';
import type { OpenRoute } from '@/core/navigation/returnTo';
import { StackActions } from '@/core/navigation/StackActions';
import type { RootState } from '@/core/store/rootReducer';
import { persistor, store } from '@/core/store/store';

import { BaseForm } from '../BaseForm';
import { FormTypes } from '../formTypes';
import type { FormHost } from '../host/FormHost';
import type { HostState } from '../host/types';
import { Form } from '../slice';
import { dataObjectCreator } from '../useFormItems';
import { Test__ConditionalFields } from './Test__ConditionalFields';

type Kind = { name: 'TEST'; props: { accountID: unknown } };

const send = jest.fn();

class Delivery extends BaseForm<Kind> {
  static cacheEnabled = true;
  static subject = ['orderid'];
  static mapStateToProps = (state: RootState) => ({ accountID: state.Account.accountId });

  getState(): Partial<HostState<Kind>> {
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

  submitForm({ state: { data }, props }: FormHost<Kind>) {
    send(props.accountID, data.name?.value, data.note?.value);
  }
}
FormTypes.TEST = () => Delivery;

let clock: ReturnType<typeof installFakeClock>;

beforeEach(async () => {
  await signIn();
  clock = installFakeClock();
});
afterEach(() => jest.restoreAllMocks());

async function open(params: object = { formType: 'TEST' }) {
  const drawn = openRoute('FormScreen', params);
  await clock.advance(450);
  return drawn;
}

const field = (name: string) => screen.getByRole('textbox', { name });
const write = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });
const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => clock.user.click(button(name));

it('stops at the first missing field, keeps what was typed back and forth, and sends once', async () => {
  const scrolled = jest.fn();
  await open();
  (field('Name').closest('[class*=overflowY]') as Element).scrollTo = scrolled;
  jest.spyOn(HTMLElement.prototype, 'offsetTop', 'get').mockImplementation(function (this: HTMLElement) {
    return this.textContent.startsWith('Street') && this.querySelector('input') ? 340 : 0;
  });

  write('Name', 'Ana');
  await press('Continue');
  await clock.advance(20);
  expect(field('Street')).toBeInvalid();
  expect(field('Street')).toHaveFocus();
  expect(scrolled).toHaveBeenCalledWith({ y: 240, animated: true });

  write('Street', 'Rizal');
  await press('Continue');
  write('Note', 'Ring twice');
  fireEvent.blur(field('Note'));
  await press('Back');
  expect(field('Name')).toHaveValue('Ana');

  await clock.user.dblClick(button('Continue'));
  expect(field('Note')).toHaveValue('Ring twice');
  expect(send).not.toHaveBeenCalled();
  await clock.user.dblClick(button('Submit'));
  expect(send.mock.calls).toEqual([[store.getState().Account.accountId, 'Ana', 'Ring twice']]);
});

it('starts from its draft, unless that is of another version', async () => {
  const first = await open();
  write('Name', 'Ana');
  fireEvent.blur(field('Name'));
  await clock.advance(1000);
  first.unmount();
  persistor.flush();
  expect(localStorage.getItem('state:Form')).toContain('Ana');

  const second = await open();
  expect(field('Name')).toHaveValue('Ana');
  second.unmount();

  store.dispatch(Form.updateLastForm({ TEST: { __version: 7, street: 'Rizal' } }));
  expect(store.getState().Form.lastForm.TEST).not.toHaveProperty('name');
  await open();
  expect(field('Street')).toHaveValue('');
});

it('asks before leaving once something is typed, also while that still stands in its field', async () => {
  await open();
  write('Name', 'Ana');
  await clock.user.keyboard('{Escape}');
  await clock.user.click(await screen.findByRole('button', { name: 'No, continue' }));
  expect(field('Name')).toHaveValue('Ana');

  await press('Close');
  await clock.user.click(await screen.findByRole('button', { name: 'Yes, exit' }));
  expect(openRouteNames()).toEqual(['Start']);
});

it('asks before a link closes it, and follows that after a yes', async () => {
  authenticated.current = true;
  await open();
  write('Name', 'Ana');
  for (const [answer, left] of [
    ['No, continue', ['Start', 'FormScreen']],
    ['Yes, exit', ['Start']],
  ] as const) {
    act(() => navigate({ name: 'Start', params: { linked: answer } } as unknown as QueuedRoute));
    const choice = await screen.findByRole('button', { name: answer });
    // Beneath the question no role finds it.
    screen.getByDisplayValue('Ana');
    await clock.user.click(choice);
    expect(openRouteNames()).toEqual(left);
  }
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ linked: 'Yes, exit' });
});

it.each(['HelpCenter', 'TEST'])('asks nothing for links to the form %s, which open above it', async (formType) => {
  authenticated.current = true;
  await open();
  write('Name', 'Ana');
  for (const orderid of ['b', 'c', 'c']) {
    act(() => navigate({ name: 'FormScreen', params: { formType, orderid } } as unknown as QueuedRoute));
    await clock.advance(1000);
  }
  expect(openRouteNames()).toEqual(['Start', 'FormScreen', 'FormScreen', 'FormScreen']);
});

it('leaves its exit question also when it has closed beneath it', async () => {
  await open();
  write('Name', 'Ana');
  await press('Close');
  const choice = await screen.findByRole('button', { name: 'No, continue' });
  const form = navigationRef.getRootState()?.routes[1];
  act(() => dispatchFrom(form as OpenRoute, StackActions.pop()));
  await clock.user.click(choice);
  expect(openRouteNames()).toEqual(['Start']);
});

it('is open only once, and starts afresh for another subject', async () => {
  const again = async (orderid: string) => {
    act(() => navigationRef.navigate('FormScreen', { formType: 'TEST', orderid }));
    await clock.advance(450);
  };
  await open({ formType: 'TEST', orderid: 'a' });
  write('Name', 'Ana');
  await again('a');
  expect(field('Name')).toHaveValue('Ana');
  await again('b');
  expect(field('Name')).toHaveValue('');

  await press('Close');
  expect(openRouteNames()).toEqual(['Start']);
});

it('counts each page and each press once, under the name of the page', async () => {
  const [views, logged] = [jest.spyOn(logging, 'screenTracker'), jest.fn()];
  jest.spyOn(logging, 'logEvent').mockImplementation((name) => (data) => logged(name, data));
  await open();
  write('Name', 'Ana');
  write('Street', 'Rizal');
  await press('Continue');
  await clock.advance(100);
  expect(views.mock.calls.map(([name]) => name)).toEqual(['TESTWhoandwhere', 'TESTMore']);
  expect(logged.mock.calls).toEqual([['Click', { origin: 'TESTWhoandwhere_ContinueButton' }]]);
});

it('says so when it doesn’t know the form, and closes when none is named', async () => {
  const unknown = await open({ formType: 'default' });
  await press('Continue');
  expect(screen.getByText('Unable to present the target form')).toBeVisible();
  unknown.unmount();

  await open({});
  expect(openRouteNames()).toEqual(['Start']);
});

it('shows fields that depend on a box only while it is ticked', async () => {
  jest.spyOn(FormTypes as Required<typeof FormTypes>, 'TEST').mockReturnValue(Test__ConditionalFields);
  await open();
  const tick = () => clock.user.click(screen.getByRole('checkbox', { name: 'Show other fields' }));
  await tick();
  expect(screen.getAllByRole('textbox', { name: /This is field #[12]/ })).toHaveLength(2);
  await tick();
  expect(screen.queryByRole('textbox')).toBeNull();
});
