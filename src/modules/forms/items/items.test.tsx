import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';

import { FormComponent } from '../FormComponent';
import { FormField } from '../FormField';
import type { FormDefined, FormItem } from '../types';
import { type FormState, useFormItems } from '../useFormItems';

let form: FormState;

function Form({ items }: { items: FormItem[] }) {
  form = useFormItems(() => items, 'Order');
  return <FormComponent {...form.props} />;
}

const open = (...items: FormItem[]) => openComponent(() => <Form items={items} />);

const choose = (role: string, name: string) => userEvent.click(screen.getByRole(role, { name }));
const validate = async () => act(async () => form.validate());

/** Answers as the selector in front would. */
function answer(fields: object) {
  const { name, params } = navigationRef.getCurrentRoute() as { name: string; params: FormDefined };
  const given = { ...params.extraScreenParams, __selectorSource: name, ...fields };
  act(() => void returnTo<object>(params.prevState, { [params.__sourceRequest]: given }));
}

const [fever, cough] = [
  { id: 'fever', label: 'Fever' },
  { id: 'cough', value: 'Cough' },
];

beforeEach(() => signIn());

it('takes choices, and takes back those that can be taken back', async () => {
  open(
    { id: 'first', type: 'options', options: ['No', 'Yes'], values: [false, true] },
    { id: 'sex', type: 'selections', options: ['Male', 'Female'], values: [1, 2] },
    { id: 'signs', type: 'checkboxes', options: [fever, cough] },
    { id: 'news', type: 'checkbox', checkboxLabel: 'News', optional: true },
  );
  expect(await validate()).toBeNull();
  expect(screen.getAllByRole('alert')).toHaveLength(3);

  for (const name of ['No', 'Female']) await choose('radio', name);
  for (const name of ['Cough', 'Fever', 'News', 'News']) await choose('checkbox', name);
  expect(await validate()).toEqual({ first: false, sex: 2, signs: [cough, fever], news: false });

  for (const name of ['No', 'Female']) await choose('radio', name);
  await choose('checkbox', 'Cough');
  expect(form.items).toMatchObject({ first: { valid: true }, sex: { valid: false }, signs: { value: [fever] } });
});

it('knows the choices of a draft again, which are copies', async () => {
  const withMore = { ...fever, subcomponent: () => <FormField item={{ id: 'since', label: 'Since' }} /> };
  open(
    { id: 'worst', type: 'radio', options: [withMore, cough], value: 'fever' },
    { id: 'signs', type: 'checkboxes', options: [fever, cough], value: [{ ...cough }] },
  );
  expect(screen.getByRole('radio', { name: 'Fever' })).toBeChecked();
  expect(screen.getByRole('textbox', { name: 'Since' })).toBeVisible();
  expect(screen.getByRole('checkbox', { name: 'Cough' })).toBeChecked();
  expect(await validate()).not.toBeNull();
});

it('opens a list once its condition holds, and holds the first thing chosen there', async () => {
  open(
    { id: 'street', type: 'text', label: 'Street', optional: true },
    {
      id: 'pin',
      type: 'listBoxV3',
      clearItem: true,
      valueKey: 'address',
      title: ({ value }) => value?.address,
      filterScreenProps: { dataType: 'Places' },
      precondition: ({ street }, reject) => (street?.value ? { search: street.value } : void reject('Street first')),
    },
  );
  await press('Select');
  expect(screen.getByRole('alert')).toHaveTextContent('Street first');

  await userEvent.type(screen.getByRole('textbox'), 'Rizal');
  await press('Select');
  await waitForRoute('Flow__Selectors/ItemSelector', { dataType: 'Places', search: 'Rizal' });
  answer({ value: [{ address: '1 Rizal St' }, { address: '2 Rizal St' }] });
  expect(await screen.findByRole('button', { name: '1 Rizal St' })).toBeVisible();
  expect(await validate()).toEqual({ street: 'Rizal', pin: '1 Rizal St' });
  expect(navigationRef.getCurrentRoute()?.params).toEqual({});

  await press('Delete');
  expect(screen.getByRole('alert')).toHaveTextContent('This is a required field');
});

it('opens the wheel on the day that is held, turns it by arrows, and keeps to the length of the month', async () => {
  open({ id: 'born', type: 'date', label: 'Born', value: '2024-03-31' });
  await press('Born: Mar 31, 2024');
  const month = await screen.findByRole('radiogroup', { name: 'month' });
  act(() => month.focus());
  await userEvent.keyboard('{ArrowUp}');
  expect(within(month).getByText('February').closest('[role=radio]')).toBeChecked();
  expect(form.items.born?.value).toBe('2024-03-31');

  await userEvent.click(screen.getByText('Set Date'));
  expect(form.items.born).toMatchObject({ value: '2024-02-29', valid: true });
});

it('takes no birth date that is yet to come', async () => {
  open({ id: 'born', type: 'date', label: 'Born', value: `${new Date().getFullYear() + 1}-03-31` });
  await press(/^Born/);
  expect(await screen.findByRole('button', { name: 'Set Date' })).toBeDisabled();
});

it('asks the calendar for a day where it is told to', async () => {
  const extraScreenParams = { title: 'Visit', chosenDate: 'overruled' };
  open({
    id: 'day',
    type: 'date',
    componentDisplay: 'listbox',
    isNative: false,
    value: '2030-01-07',
    extraScreenParams,
  });
  await press('Change');
  await waitForRoute('Flow__Selectors/DateTimePicker', { title: 'Visit', chosenDate: '2030-01-07' });
  answer({ selectedDate: '2030-01-09', extraInfo: { slot: 2 } });
  expect(await screen.findByRole('button', { name: 'Jan 9, 2030' })).toBeVisible();
  expect(form.items.day).toMatchObject({ extraInfo: { slot: 2 } });
});

it.each<[FormItem, string]>([
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1], value: 1 }, 'Male'],
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1], value: '1' }, 'Unknown'],
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1] }, 'No value selected'],
  [{ id: 'a', type: 'date', value: '2024-03-07' }, 'Mar 7, 2024'],
  [{ id: 'a', type: 'checkboxes', options: [], value: [fever, cough] }, 'Fever, Cough'],
  [{ id: 'a', type: 'checkbox', value: true, valid: false }, ''],
  [{ id: 'a', type: 'preview', value: ({ sharedData }) => sharedData.total }, '250'],
])('shows %j to be read only', (item, text) => {
  const data = { a: { ...item, label: 'Label' } };
  const { container } = openComponent(() => (
    <FormComponent formName="Summary" data={data} order="a" sharedData={{ total: 250 }} previewMode />
  ));
  expect(container.textContent).toBe(`Label${text}`);
});
