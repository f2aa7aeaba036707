import { installFakeClock } from '@test/clock';
import { act, fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { characterLimitValidator } from './characterLimitValidator';
import { FormComponent } from './FormComponent';
import { FormField__PhoneNumber } from './phone/FormField__PhoneNumber';
import type { FormItem } from './types';
import { type FormState, useFormItems } from './useFormItems';

let form: FormState;

function TestForm({ items }: { items: FormItem[] }) {
  form = useFormItems(() => items);
  return <FormComponent {...form.props} />;
}

const renderForm = (...items: FormItem[]) => render(<TestForm items={items} />);
const getField = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const validateForm = () => {
  let values: unknown;
  act(() => {
    values = form.validate();
  });
  return values;
};
/** Changes the whole text at once, without a pause and without leaving the field. */
const enterText = (fieldName: string, text: string) =>
  fireEvent.change(getField(fieldName), { target: { value: text } });

it('shows the error of an item only after a validation', () => {
  renderForm(
    { id: 'first', type: 'text', label: 'First Name' },
    { id: 'middle', type: 'text', label: 'Middle Name', optional: true },
  );
  expect(screen.queryByRole('alert')).toBeNull();

  expect(validateForm()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');
  expect(getField('First Name')).toBeInvalid();
  expect(getField('First Name')).toHaveAccessibleDescription('(This is a required field)');
  enterText('First Name', ' ');
  expect(validateForm()).toBeNull();
  enterText('First Name', 'Ana');
  expect(validateForm()).toEqual({ first: 'Ana', middle: undefined });
  expect(screen.queryByRole('alert')).toBeNull();
});

it('writes a text when the patient leaves the field, and removes additional spaces with `autoTrim`', async () => {
  const user = userEvent.setup();
  renderForm(
    { id: 'plain', label: 'Plain', type: 'text' },
    { id: 'trimmed', label: 'Trimmed', type: 'text', autoTrim: true },
  );

  await user.type(getField('Plain'), ' a  b ');
  expect(form.items.plain?.value).toBeUndefined();
  await user.type(getField('Trimmed'), ' a  b ');
  expect(form.items.plain?.value).toBe(' a  b ');
  await user.tab();
  expect(form.items.trimmed?.value).toBe('a b');
  expect(getField('Trimmed')).toHaveValue('a b');
});

it('shows an error for a text that is too long, and replaces it when another error applies', () => {
  renderForm({
    id: 'note',
    label: 'Note',
    type: 'text',
    allowImmediateSync: true,
    validator: characterLimitValidator(5),
  });
  enterText('Note', '12345');
  expect(form.items.note?.valid).toBe(true);
  enterText('Note', '123456');
  expect(screen.getByRole('alert')).toHaveTextContent('(Maximum character length is 5)');
  enterText('Note', '');
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');
});

it('validates an email address that was typed immediately before the submit', () => {
  renderForm({ id: 'email', type: 'email', label: 'Email', optional: true });
  enterText('Email', ' Ana@example.com ');
  expect(validateForm()).toEqual({ email: 'Ana@example.com' });
  enterText('Email', 'ana@example');
  expect(validateForm()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('(Email is invalid)');
});

it('shows no error for an email field until the patient has typed something', () => {
  renderForm({ id: 'email', type: 'email', label: 'Email' });
  expect(screen.queryByRole('alert')).toBeNull();
  enterText('Email', 'ana');
  fireEvent.blur(getField('Email'));
  expect(screen.getByRole('alert')).toHaveTextContent('(Email is invalid)');
});

it('replaces a partly typed email address when the form changes the value', async () => {
  const clock = installFakeClock();
  renderForm({ id: 'email', type: 'email', label: 'Email', value: 'ana@example.com' });
  enterText('Email', 'ana@exam');
  act(() => form.change({ email: { value: 'ben@example.com' } }));
  await clock.advance(200);
  expect(getField('Email')).toHaveValue('ben@example.com');
  expect(form.items.email?.value).toBe('ben@example.com');
});

it('selects the country of a phone number that was typed with its calling code', () => {
  renderForm({ id: 'mobile', type: 'phoneNumber', label: 'Mobile Number', value: '+639171234567' });
  expect(getField('Mobile Number')).toHaveValue('9171234567');

  enterText('Mobile Number', '+1 917 555 1234');
  expect(validateForm()).toEqual({ mobile: '+19175551234' });
  expect(getField('Mobile Number')).toHaveValue('9175551234');
  expect(screen.getByRole('button', { name: 'Country code +1' })).toBeVisible();

  act(() => form.change({ mobile: { value: '+639189999999' } }));
  expect(getField('Mobile Number')).toHaveValue('9189999999');
  expect(form.items.mobile).toMatchObject({ valid: true, countryCode: 'PH', formattedNumber: '+639189999999' });
});

it('without a country picker, only accepts a foreign number if the form has filled it in', () => {
  const settings = { type: 'phoneNumber', singleCode: true, countryCode: 'PH' } as const;
  renderForm(
    { id: 'typed', label: 'Typed', ...settings },
    { id: 'prefilled', label: 'Prefilled', value: '+6591234567', ...settings },
  );

  enterText('Typed', '+1 917 555 1234');
  expect(validateForm()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('Please enter a valid mobile number');
  enterText('Typed', '0917 123 4567');
  expect(validateForm()).toEqual({ typed: '+639171234567', prefilled: '+6591234567' });
});

it('without a country picker, accepts Philippine numbers and numbers from the country of a prefilled number', () => {
  const foreignNumber = '+1 917 555 1234';
  const settings = { type: 'phoneNumber', singleCode: true } as const;
  renderForm(
    { id: 'current', label: 'Current', value: '+19175551234', ...settings },
    { id: 'restored', label: 'Restored', value: '+639178345678', prefilledValue: '+19175551234', ...settings },
  );
  const correctedNumber = getField('Current').value.replace(/4$/, '5');
  enterText('Current', correctedNumber);
  enterText('Restored', foreignNumber);
  expect(validateForm()).toEqual({ current: '+19175551235', restored: '+19175551234' });

  enterText('Current', '917 834 5678');
  enterText('Restored', '213 373 4253');
  expect(validateForm()).toEqual({ current: '+639178345678', restored: '+12133734253' });
  expect(screen.getByRole('button', { name: 'Country code +63' })).toBeVisible();
  enterText('Current', foreignNumber);
  expect(validateForm()).toMatchObject({ current: '+19175551234' });
});

it('outside a form, reports a phone number shortly after the last key', async () => {
  const { user, advance } = installFakeClock();
  const setItem = jest.fn();
  render(
    <FormField__PhoneNumber item={{ id: 'mobile', type: 'phoneNumber' }} setValue={() => setItem} showClearButton />,
  );
  expect(screen.queryByRole('button', { name: 'Clear' })).toBeNull();

  await user.type(getField('Mobile Number'), '0917 123 4567');
  await advance(190);
  expect(setItem).not.toHaveBeenCalled();
  await advance(10);
  expect(getField('Mobile Number')).toHaveValue('9171234567');
  expect(setItem.mock.lastCall).toEqual(['+639171234567', expect.objectContaining({ valid: true })]);

  await user.click(screen.getByRole('button', { name: 'Clear' }));
  expect(getField('Mobile Number')).toHaveValue('');
  expect(setItem.mock.lastCall).toEqual(['', expect.objectContaining({ valid: null, validatorErrorMessage: '' })]);
});
