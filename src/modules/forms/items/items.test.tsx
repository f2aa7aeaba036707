/*
 * Renders forms through `openComponent`, acts on them as a patient would, and compares the screen,
 * `form` or the outcome of validation with the expected state. `TestForm` publishes its form state
 * in the shared variable `form`, which the checks read after each action. Screens that return a
 * selection are opened by navigation but not operated: `returnResult` builds the params that such
 * a screen would send back. The last test renders `FormComponent` directly, because preview mode
 * only needs data.
 */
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
import type { AnyValue, FormItem } from '../types';
import { type FormState, useFormItems } from '../useFormItems';

/**
 * Assigned again on each render of `TestForm`. Read `form.items` after each action instead of
 * keeping a copy, which would still show the state of an earlier render.
 */
let form: FormState;

function TestForm({ items }: { items: FormItem[] }) {
  form = useFormItems(() => items, 'Order');
  return <FormComponent {...form.props} />;
}

const renderForm = (...items: FormItem[]) => openComponent(() => <TestForm items={items} />);

const pressOption = (role: string, name: string) => userEvent.click(screen.getByRole(role, { name }));
/**
 * Validation updates the items, so it runs inside `act` to have the error messages on the screen
 * before the next check. The tests expect null if an item is invalid, and otherwise the values by
 * item id.
 */
const validateForm = async () => act(async () => form.validate());

/** Returns a result from the focused selector screen to the form. */
function returnResult(fields: object) {
  // The selector screen must be the current route at this point, so wait for it with
  // `waitForRoute` before calling this function.
  const { name, params } = navigationRef.getCurrentRoute() as { name: string; params: AnyValue };
  const result = { ...params.extraScreenParams, __selectorSource: name, ...fields };
  act(() => {
    // `prevState` identifies the route of the form, and `__sourceRequest` is the param name under
    // which the form looks for the result.
    returnTo<object>(params.prevState, { [params.__sourceRequest]: result });
  });
}

/**
 * One option has a label and the other only a value, so the tests cover both sources of an
 * option's text.
 */
const [fever, cough] = [
  { id: 'fever', label: 'Fever' },
  { id: 'cough', value: 'Cough' },
];

beforeEach(() => signIn());

it('selects options, and deselects them again except in items of the type "options"', async () => {
  renderForm(
    { id: 'first', type: 'options', options: ['No', 'Yes'], values: [false, true] },
    { id: 'sex', type: 'selections', options: ['Male', 'Female'], values: [1, 2] },
    { id: 'symptoms', type: 'checkboxes', options: [fever, cough] },
    { id: 'news', type: 'checkbox', checkboxLabel: 'News', optional: true },
  );
  // The three required items show an alert each. "news" is optional and adds none.
  expect(await validateForm()).toBeNull();
  expect(screen.getAllByRole('alert')).toHaveLength(3);

  // "No" stands for the value false, which must count as an answer and not as an empty item.
  for (const name of ['No', 'Female']) await pressOption('radio', name);
  // "Cough" is pressed before "Fever", so the expected array follows the order of the presses, not
  // that of `options`. The two presses on "News" end in false, which is still part of the result.
  for (const name of ['Cough', 'Fever', 'News', 'News']) await pressOption('checkbox', name);
  expect(await validateForm()).toEqual({ first: false, sex: 2, symptoms: [cough, fever], news: false });

  // The second press on "No" writes false again, so `first` stays valid. The second press on
  // "Female" writes null, which isn't in [1, 2], so `sex` becomes invalid.
  for (const name of ['No', 'Female']) await pressOption('radio', name);
  await pressOption('checkbox', 'Cough');
  expect(form.items).toMatchObject({ first: { valid: true }, sex: { valid: false }, symptoms: { value: [fever] } });
});

it('shows the selected options of a draft, although they are copies of the options', async () => {
  // The subcomponent belongs to the option, so its field "Since" is only expected on the screen
  // because "fever" is the selected id.
  const feverWithField = { ...fever, subcomponent: () => <FormField item={{ id: 'since', label: 'Since' }} /> };
  renderForm(
    { id: 'worst', type: 'radio', options: [feverWithField, cough], value: 'fever' },
    { id: 'symptoms', type: 'checkboxes', options: [fever, cough], value: [{ ...cough }] },
  );
  expect(screen.getByRole('radio', { name: 'Fever' })).toBeChecked();
  expect(screen.getByRole('textbox', { name: 'Since' })).toBeVisible();
  expect(screen.getByRole('checkbox', { name: 'Cough' })).toBeChecked();
  // The copied option must also pass validation, not just look checked.
  expect(await validateForm()).not.toBeNull();
});

it('opens a list if `precondition` allows it, and contains the first entry that is selected there', async () => {
  renderForm(
    { id: 'street', type: 'text', label: 'Street', optional: true },
    {
      id: 'pin',
      type: 'listBoxV3',
      clearItem: true,
      valueKey: 'address',
      // Also runs while nothing is selected, so `value` can be missing here.
      title: ({ value }) => value?.address,
      filterScreenProps: { dataType: 'Places' },
      precondition: ({ street }, reject) => {
        // The typed street becomes the `search` param of the list screen. Without a street,
        // `reject` shows the message, and null keeps the list closed.
        if (street?.value) return { search: street.value };
        reject('Street first');
        return null;
      },
    },
  );
  await press('Select');
  expect(screen.getByRole('alert')).toHaveTextContent('Street first');

  await userEvent.type(screen.getByRole('textbox'), 'Rizal');
  await press('Select');
  await waitForRoute('Flow__Selectors/ItemSelector', { dataType: 'Places', search: 'Rizal' });
  // Two entries come back, but the item keeps only the first.
  returnResult({ value: [{ address: '1 Rizal St' }, { address: '2 Rizal St' }] });
  expect(await screen.findByRole('button', { name: '1 Rizal St' })).toBeVisible();
  // `valueKey` reduces the selected entry to its address in the result, so `pin` is a string and
  // not an object.
  expect(await validateForm()).toEqual({ street: 'Rizal', pin: '1 Rizal St' });
  // The form must remove the result from its route params once it has used it.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({});

  // Deleting writes null. The default message appears instead of "Street first", because the
  // selection has restored the item's own error message.
  await press('Delete');
  expect(screen.getByRole('alert')).toHaveTextContent('This is a required field');
});

it('opens the date wheel with the current date, and adjusts the day when a shorter month is selected', async () => {
  renderForm({ id: 'born', type: 'date', label: 'Born', value: '2024-03-31' });
  await press('Born: Mar 31, 2024');
  const monthColumn = await screen.findByRole('radiogroup', { name: 'month' });
  // The arrow key goes to the focused element, so the month column needs the focus first. One step
  // up leads from March to February.
  act(() => monthColumn.focus());
  await userEvent.keyboard('{ArrowUp}');
  expect(within(monthColumn).getByText('February').closest('[role=radio]')).toBeChecked();
  // Turning the wheel must not change the form yet. The value is only written when "Set Date" is
  // pressed.
  expect(form.items.born?.value).toBe('2024-03-31');

  await userEvent.click(screen.getByText('Set Date'));
  // March 31 becomes February 29, the last day of that month in the leap year 2024.
  expect(form.items.born).toMatchObject({ value: '2024-02-29', valid: true });
});

it('does not accept a date in the future from the date wheel', async () => {
  // Calculated from today's date, so the test date stays in the future in whichever year the test
  // runs.
  const nextYear = new Date().getFullYear() + 1;
  renderForm({ id: 'born', type: 'date', label: 'Born', value: `${nextYear}-03-31` });
  await press(/^Born/);
  expect(await screen.findByRole('button', { name: 'Set Date' })).toBeDisabled();
});

it('opens the calendar screen if `isNative` is false', async () => {
  // `chosenDate` collides with the param that the item sets itself. The item's value must win,
  // while `title` is passed on.
  const extraScreenParams = { title: 'Visit', chosenDate: 'replaced by the value' };
  renderForm({
    id: 'day',
    type: 'date',
    componentDisplay: 'listbox',
    isNative: false,
    value: '2030-01-07',
    extraScreenParams,
  });
  await press('Change');
  await waitForRoute('Flow__Selectors/DateTimePicker', { title: 'Visit', chosenDate: '2030-01-07' });
  // `extraInfo` must be stored on the item, beside the new value.
  returnResult({ selectedDate: '2030-01-09', extraInfo: { slot: 2 } });
  expect(await screen.findByRole('button', { name: 'Jan 9, 2030' })).toBeVisible();
  expect(form.items.day).toMatchObject({ extraInfo: { slot: 2 } });
});

// Each row holds an item and the text expected after its label. The string '1' doesn't equal the
// number 1 in `values`, so it shows "Unknown", whereas a missing value shows "No value selected".
it.each<[FormItem, string]>([
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1], value: 1 }, 'Male'],
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1], value: '1' }, 'Unknown'],
  [{ id: 'a', type: 'selections', options: ['Male'], values: [1] }, 'No value selected'],
  [{ id: 'a', type: 'date', value: '2024-03-07' }, 'Mar 7, 2024'],
  [{ id: 'a', type: 'checkboxes', options: [], value: [fever, cough] }, 'Fever, Cough'],
  [{ id: 'a', type: 'checkbox', value: true, valid: false }, ''],
  [{ id: 'a', type: 'preview', value: ({ sharedData }) => sharedData.total }, '250'],
])('in preview mode, shows %j as text', (item, text) => {
  const formData = { a: { ...item, label: 'Label' } };
  const { container } = openComponent(() => (
    <FormComponent formName="Summary" data={formData} order="a" sharedData={{ total: 250 }} previewMode />
  ));
  // Compares the whole text, so an additional error message, for example for the invalid checkbox,
  // would fail the test.
  expect(container.textContent).toBe(`Label${text}`);
});
