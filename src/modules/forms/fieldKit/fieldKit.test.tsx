/*
 * Checks the fields of a form together with the real `useForm`, mostly by pressing or typing like
 * a patient and then reading `form.formData`. `renderFields` must come first in each test, because
 * it sets the shared `form` and `clock`, which `click` and the expectations rely on. Tests advance
 * the clock to bring about delayed checks. Fields that open a selector screen get their answer
 * through `returnResult`, which takes the parameters of the focused route.
 */
import { installFakeClock } from '@test/clock';
import { waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import type { ReactNode } from 'react';

import { navigationRef } from '@/core/navigation/references';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { identity, identityLoose } from './comparisons';
import { FormContextProvider, useFormField } from './contexts';
import { FieldCheckboxMultiple, FieldCheckboxSingle } from './FieldCheckbox';
import { FieldDateOld } from './FieldDateOld';
import { FieldFileCardV3 } from './FieldFileCardV3';
import { FieldPhoneNumber } from './FieldPhoneNumber';
import { FieldRadioGroup, RadioItem } from './FieldRadioGroup';
import { FieldSelections } from './FieldSelections';
import { FieldText } from './FieldText';
import { FormField } from './FormField';
import type { FieldStates } from './types';
import { useForm } from './useForm';

/**
 * Set again on each render of the form, so `form.formData` is up to date after an `act`. A copy
 * taken earlier, such as `const { formData } = form`, would keep the old state.
 */
let form: ReturnType<typeof useForm>;
let clock: ReturnType<typeof installFakeClock>;

/** Renders the fields inside a `FormField` with the name "answer". */
function renderFields(initialData: FieldStates, fields: ReactNode) {
  clock = installFakeClock();
  openComponent(() => {
    form = useForm(initialData);
    return (
      <FormContextProvider formContext={form.contextFormData} formActions={form.formActions}>
        <FormField fieldName="answer" title="Answer">
          {fields}
        </FormField>
      </FormContextProvider>
    );
  });
}

const click = (role: string, name: string | RegExp) => clock.user.click(screen.getByRole(role, { name }));

/** Returns a result from the focused selector screen to the form. */
function returnResult(routeName: (typeof ScreenNames)[keyof typeof ScreenNames], result: object) {
  // The parameters of the focused route lead the result back to the field, so the selector screen
  // must be open before this call.
  const selectorParams = navigationRef.getCurrentRoute()?.params as object;
  act(() => {
    returnSelectorResult(selectorParams, routeName, result);
  });
}

const handleRender = jest.fn();
const TestField = ({ name }: { name: string }) => handleRender(name, useFormField(name).field);

beforeEach(() => signIn());

it('only renders the changed field, and is valid while all fields and pages are', () => {
  renderFields(
    { a: { required: false }, b: { valid: true } },
    ['a', 'b'].map((name) => <TestField key={name} name={name} />),
  );
  // `a` has neither a value nor `valid: true`, but it is optional, and an empty optional field
  // counts as valid.
  expect(form.isFormValid).toBe(true);

  handleRender.mockClear();
  act(() => {
    form.formActions.setFormField('a', { value: '' });
    // This patch already sees the value of the first one, although no render happened between
    // them, so `note` becomes ''.
    form.formActions.setFormField('a', (field) => ({ note: field?.value }));
  });
  expect(handleRender.mock.calls).toEqual([['a', { required: false, value: '', note: '' }]]);
  // An empty text isn't null, so `a` no longer counts as empty and needs `valid: true`.
  expect(form.isFormValid).toBe(false);

  act(() => form.formActions.setFormField('a', { valid: true }));
  // Needs its own `act`: `setPageValidity` reads the context store, which gets new field states
  // only with a render. The name 'unknown' has no state and so counts as a required, invalid
  // field, which makes page 1 invalid.
  act(() => form.formActions.setPageValidity(1, ['a', 'unknown']));
  expect(form.isFormValid).toBe(false);
  act(() => form.formActions.setPageValidity(1, ['a']));
  expect(form.isFormValid).toBe(true);
});

it('`showMissing` shows the errors of all missing fields and scrolls to the first one', async () => {
  renderFields(
    { a: { valid: true }, b: { required: false } },
    ['a', 'b', 'c', 'd'].map((name) => <FormField key={name} fieldName={name} title={name} />),
  );
  const scrollView = { getInnerViewRef: () => document.body, scrollTo: jest.fn() };
  Object.assign(form.scrollRef, { current: scrollView });
  expect(screen.queryByRole('alert')).toBeNull();
  // `a` is valid and `b` is empty but optional, so only `c` and `d` get `valid: false`. The scroll
  // goes to `c`, the first of them in the given order.
  act(() => form.formActions.showMissing(['a', 'b', 'c', 'd']));
  await clock.advance(10);
  const errorLabels = screen.getAllByText(/required/).map((errorText) => errorText.parentElement?.textContent);
  expect(errorLabels).toEqual(['c* (This field is required)', 'd* (This field is required)']);
  expect(scrollView.scrollTo.mock.calls).toEqual([[{ y: 0, animated: true }]]);
});

it.each([
  ['a required field', {}, undefined, false],
  ['an optional field', { required: false }, undefined, true],
  ['a field whose `validityHandler` accepts it', {}, () => ({ valid: true }), true],
])('validates an empty text in %s', async (_fieldType, settings, validityHandler, valid) => {
  // The text 'Liza' is validated on mount, since `FieldText` validates a value that is already
  // there.
  renderFields({ answer: { value: 'Liza', ...settings } }, <FieldText validityHandler={validityHandler} />);
  expect(form.formData.answer?.valid).toBe(true);
  await clock.user.clear(screen.getByRole('textbox', { name: 'Answer' }));
  expect(form.formData.answer).toMatchObject({ value: '', valid: null });
  await clock.advance(100);
  expect(form.isFormValid).toBe(valid);
  expect(screen.queryByRole('alert')?.textContent).toBe(valid ? undefined : ' (This field is required)');
});

it('`showMissing` shows no error for a field that became valid since the last render', () => {
  renderFields({ a: { valid: null } }, <TestField name="a" />);
  // Both calls share one `act`, so the store still holds `valid: null` when `showMissing` runs.
  // Only the updater inside `showMissing` gets the newest data and finds nothing to mark.
  act(() => {
    form.formActions.setFormField('a', { value: 'done', valid: true });
    form.formActions.showMissing(['a']);
  });
  expect(form.formData.a).toEqual({ value: 'done', valid: true });
});

it('selects options, and deselects them again except in `FieldSelections`', async () => {
  renderFields(
    { answer: { required: true } },
    <>
      <FieldCheckboxSingle checkboxLabel="Agree" />
      <FieldSelections fieldName="sex" options={['Female', 'Male']} values={[1, 0]} />
      <FieldCheckboxMultiple
        fieldName="symptoms"
        options={['Fever', 'Cough'].map((id) => ({ id, checkboxLabel: id }))}
      />
      <FieldRadioGroup fieldName="sortOrder" options={[{ id: 'new', label: 'Newest' }]} />
      <FieldRadioGroup fieldName="hasEaten" comparisonLogic={identity}>
        <RadioItem item="yes" label="Yes" />
      </FieldRadioGroup>
    </>,
  );
  // Fever is pressed twice and Cough once, so only Cough remains. Agree ends as false, which is
  // invalid for a required field.
  for (const name of ['Agree', 'Fever', 'Cough', 'Fever', 'Agree']) await click('checkbox', name);
  // 'Male' stands second, so it gives 0, which must count as an answer although it is falsy. The
  // second press empties `hasEaten`, while `sex` and `sortOrder` keep their choice.
  for (const name of ['Male', 'Male', 'Newest', 'Newest', 'Yes', 'Yes']) await click('radio', name);
  expect(form.formData).toMatchObject({
    answer: { value: false, valid: false },
    sex: { value: 0, valid: true },
    symptoms: { value: [{ id: 'Cough' }] },
    sortOrder: { value: { id: 'new' } },
    hasEaten: { value: null },
  });
});

it('opens the date wheel with the current date of the field', async () => {
  renderFields({ answer: { value: '1990-03-07' } }, <FieldDateOld componentDisplay="native" />);
  await click('button', 'Answer: Mar 7, 1990');
  // Confirms without turning the wheel, so the same date comes back only if the wheel started at
  // it.
  await clock.user.click(await screen.findByText('Set Date'));
  expect(form.formData.answer).toEqual({ value: '1990-03-07', valid: true });
});

it('passes the additional data of the calendar screen back to it when the date is changed', async () => {
  const timeBlock = { id: '1', description: '6AM - 8AM' };
  renderFields({}, <FieldDateOld placeholder="When" subtitle={(field) => field?.extraInfo?.timeBlock.description} />);
  await click('button', 'When');
  returnResult(ScreenNames.DateTimePicker, {
    selectedDate: '2030-01-09',
    extraInfo: { timeBlock, extraInfo: { timeBlock } },
  });
  await click('button', /Jan 9, 2030.*6AM - 8AM/);
  await waitForRoute(ScreenNames.DateTimePicker, { chosenDate: '2030-01-09', extraInfo: { timeBlock } });
});

it('is invalid without a required file, and replaces the file that the patient presses', async () => {
  renderFields({}, <FieldFileCardV3 required multiple />);
  // `useForm` counts a form without field states as valid, so the field must have written its own
  // state on mount.
  expect(form.isFormValid).toBe(false);
  const selectFile = async (buttonName: string | RegExp, uploadid: string) => {
    await click('button', buttonName);
    returnResult(ScreenNames.MediaChooser, { mediaPayload: { uploadid } });
  };
  await selectFile(/Add an item/, 'a.pdf');
  await selectFile('Item Attached', 'b.pdf');
  expect(form.formData.answer).toMatchObject({ value: [{ uploadid: 'b.pdf' }], valid: true });
  await click('button', 'Remove');
  expect(form.formData.answer?.valid).toBe(false);
});

// The number +19175551234 appears twice to show the effect of `singleCode`: accepted without it,
// rejected with it. Properties that a row leaves out, such as `value` in the second one, aren't
// compared.
it.each([
  ['+639171234567', true, { value: '9171234567', formattedNumber: '+639171234567', valid: true }],
  ['09041234567', true, { formattedNumber: '+639041234567', valid: true }],
  ['+19175551234', false, { value: '9175551234', formattedNumber: '+19175551234', valid: true }],
  ['+19175551234', true, { formattedNumber: '', valid: false, errorMessage: 'Please enter a valid mobile number' }],
  ['0281234567', true, { valid: false, errorMessage: 'Unsupported number' }],
  ['nobody', true, { value: '', valid: false }],
])('checks the phone number %s (with `singleCode`: %s)', async (value, singleCode, expectedField) => {
  renderFields({ answer: { value } }, <FieldPhoneNumber singleCode={singleCode} />);
  await clock.advance(200);
  // The first check changes the value of the field, which starts a second check.
  await clock.advance(200);
  expect(form.formData.answer).toMatchObject(expectedField);
});

it('does not check an empty phone number until the patient types something', async () => {
  renderFields({}, <FieldPhoneNumber />);
  await clock.advance(200);
  // Not even an entry for the field exists, so nothing was written on mount.
  expect(form.formData).toEqual({});
  await clock.user.type(screen.getByRole('textbox'), '0917 123 4567');
  await clock.advance(200);
  expect(screen.getByRole('textbox')).toHaveValue('9171234567');
});

it('`identityLoose` treats a number and its text as equal, and `identity` does not', () => {
  expect(identityLoose('1', 1)).toBe(true);
  expect(identityLoose('1', 2)).toBe(false);
  expect(identity('1', 1)).toBe(false);
});
