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
import type { FormData } from './types';
import { useForm } from './useForm';

let form: ReturnType<typeof useForm>;
let clock: ReturnType<typeof installFakeClock>;

/** Draws the fields in a frame named "it". */
function open(seed: FormData, fields: ReactNode) {
  clock = installFakeClock();
  openComponent(() => {
    form = useForm(seed);
    return (
      <FormContextProvider formContext={form.contextFormData} formActions={form.formActions}>
        <FormField fieldName="it" title="Answer">
          {fields}
        </FormField>
      </FormContextProvider>
    );
  });
}

const click = (role: string, name: string | RegExp) => clock.user.click(screen.getByRole(role, { name }));
const answer = (source: (typeof ScreenNames)[keyof typeof ScreenNames], fields: object) =>
  act(() => void returnSelectorResult(navigationRef.getCurrentRoute()?.params as object, source, fields));

const drawn = jest.fn();
const Reader = ({ name }: { name: string }) => drawn(name, useFormField(name).field);

beforeEach(() => signIn());

it('draws only the written field again, and counts fields and pages', () => {
  open(
    { a: { required: false }, b: { valid: true } },
    ['a', 'b'].map((name) => <Reader key={name} name={name} />),
  );
  expect(form.isFormValid).toBe(true);

  drawn.mockClear();
  act(() => {
    form.formActions.setFormField('a', { value: '' });
    form.formActions.setFormField('a', (field) => ({ note: field?.value }));
  });
  expect(drawn.mock.calls).toEqual([['a', { required: false, value: '', note: '' }]]);
  expect(form.isFormValid).toBe(false);

  act(() => form.formActions.setFormField('a', { valid: true }));
  act(() => form.formActions.setPageValidity(1, ['a', 'never written']));
  expect(form.isFormValid).toBe(false);
  act(() => form.formActions.setPageValidity(1, ['a']));
  expect(form.isFormValid).toBe(true);
});

it('marks the missing fields after a press only, and scrolls to the first', async () => {
  open(
    { a: { valid: true }, b: { required: false } },
    ['a', 'b', 'c', 'd'].map((name) => <FormField key={name} fieldName={name} title={name} />),
  );
  const page = { getInnerViewRef: () => document.body, scrollTo: jest.fn() };
  Object.assign(form.scrollRef, { current: page });
  expect(screen.queryByRole('alert')).toBeNull();
  act(() => form.formActions.showMissing(['a', 'b', 'c', 'd']));
  await clock.advance(10);
  expect(screen.getAllByText(/required/).map((text) => text.parentElement?.textContent)).toEqual([
    'c* (This field is required)',
    'd* (This field is required)',
  ]);
  expect(page.scrollTo.mock.calls).toEqual([[{ y: 0, animated: true }]]);
});

it.each([
  ['a required one', {}, undefined, false],
  ['an optional one', { required: false }, undefined, true],
  ['one with a handler', {}, () => ({ valid: true }), true],
])('judges an emptied text: %s', async (_, seed, handler, valid) => {
  open({ it: { value: 'Liza', ...seed } }, <FieldText validityHandler={handler} />);
  expect(form.formData.it?.valid).toBe(true);
  await clock.user.clear(screen.getByRole('textbox', { name: 'Answer' }));
  expect(form.formData.it).toMatchObject({ value: '', valid: null });
  await clock.advance(100);
  expect(form.isFormValid).toBe(valid);
  expect(screen.queryByRole('alert')?.textContent).toBe(valid ? undefined : ' (This field is required)');
});

it('marks no field that has just become valid', () => {
  open({ a: { valid: null } }, <Reader name="a" />);
  act(() => {
    form.formActions.setFormField('a', { value: 'done', valid: true });
    form.formActions.showMissing(['a']);
  });
  expect(form.formData.a).toEqual({ value: 'done', valid: true });
});

it('takes choices, and takes back those that can be taken back', async () => {
  open(
    { it: { required: true } },
    <>
      <FieldCheckboxSingle checkboxLabel="Agree" />
      <FieldSelections fieldName="sex" options={['Female', 'Male']} values={[1, 0]} />
      <FieldCheckboxMultiple fieldName="signs" options={['Fever', 'Cough'].map((id) => ({ id, checkboxLabel: id }))} />
      <FieldRadioGroup fieldName="sort" options={[{ id: 'new', label: 'Newest' }]} />
      <FieldRadioGroup fieldName="fed" comparisonLogic={identity}>
        <RadioItem item="yes" label="Yes" />
      </FieldRadioGroup>
    </>,
  );
  for (const name of ['Agree', 'Fever', 'Cough', 'Fever', 'Agree']) await click('checkbox', name);
  for (const name of ['Male', 'Male', 'Newest', 'Newest', 'Yes', 'Yes']) await click('radio', name);
  expect(form.formData).toMatchObject({
    it: { value: false, valid: false },
    sex: { value: 0, valid: true },
    signs: { value: [{ id: 'Cough' }] },
    sort: { value: { id: 'new' } },
    fed: { value: null },
  });
});

it('opens the wheel on the day that is held', async () => {
  open({ it: { value: '1990-03-07' } }, <FieldDateOld componentDisplay="native" />);
  await click('button', 'Answer: Mar 7, 1990');
  await clock.user.click(await screen.findByText('Set Date'));
  expect(form.formData.it).toEqual({ value: '1990-03-07', valid: true });
});

it('hands the calendar back what it told beside the day', async () => {
  const timeBlock = { id: '1', description: '6AM - 8AM' };
  open({}, <FieldDateOld placeholder="When" subtitle={(field) => field?.extraInfo?.timeBlock.description} />);
  await click('button', 'When');
  answer(ScreenNames.DateTimePicker, {
    selectedDate: '2030-01-09',
    extraInfo: { timeBlock, extraInfo: { timeBlock } },
  });
  await click('button', /Jan 9, 2030.*6AM - 8AM/);
  await waitForRoute(ScreenNames.DateTimePicker, { chosenDate: '2030-01-09', extraInfo: { timeBlock } });
});

it('needs a file where one is required, and replaces the pressed one', async () => {
  open({}, <FieldFileCardV3 required multiple />);
  expect(form.isFormValid).toBe(false);
  for (const [row, uploadid] of [
    [/Add an item/, 'a.pdf'],
    ['Item Attached', 'b.pdf'],
  ] as const) {
    await click('button', row);
    answer(ScreenNames.MediaChooser, { mediaPayload: { uploadid } });
  }
  expect(form.formData.it).toMatchObject({ value: [{ uploadid: 'b.pdf' }], valid: true });
  await click('button', 'Remove');
  expect(form.formData.it?.valid).toBe(false);
});

it.each([
  ['+639171234567', true, { value: '9171234567', formattedNumber: '+639171234567', valid: true }],
  ['09041234567', true, { formattedNumber: '+639041234567', valid: true }],
  ['+19175551234', false, { value: '9175551234', formattedNumber: '+19175551234', valid: true }],
  ['+19175551234', true, { formattedNumber: '', valid: false, errorMessage: 'Please enter a valid mobile number' }],
  ['0281234567', true, { valid: false, errorMessage: 'Unsupported number' }],
  ['nobody', true, { value: '', valid: false }],
])('reads the number %s (one country only: %s)', async (value, singleCode, field) => {
  open({ it: { value } }, <FieldPhoneNumber singleCode={singleCode} />);
  // The second check reads what the first has left in the field.
  await clock.advance(200);
  await clock.advance(200);
  expect(form.formData.it).toMatchObject(field);
});

it('leaves an empty number alone until something is typed', async () => {
  open({}, <FieldPhoneNumber />);
  await clock.advance(200);
  expect(form.formData).toEqual({});
  await clock.user.type(screen.getByRole('textbox'), '0917 123 4567');
  await clock.advance(200);
  expect(screen.getByRole('textbox')).toHaveValue('9171234567');
});

it('can take a number that came as a text for the same choice', () => {
  expect([identityLoose('1', 1), identityLoose('1', 2), identity('1', 1)]).toEqual([true, false, false]);
});
