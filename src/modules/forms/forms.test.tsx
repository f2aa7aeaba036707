import { installFakeClock } from '@test/clock';
import { act, fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { characterLimitValidator } from './characterLimitValidator';
import { FormComponent } from './FormComponent';
import { FormField__PhoneNumber } from './phone/FormField__PhoneNumber';
import type { FormItem } from './types';
import { type FormState, useFormItems } from './useFormItems';

let form: FormState;

function Form({ items }: { items: FormItem[] }) {
  form = useFormItems(() => items);
  return <FormComponent {...form.props} />;
}

const open = (...items: FormItem[]) => render(<Form items={items} />);
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const validate = () => {
  let values: unknown;
  act(() => {
    values = form.validate();
  });
  return values;
};
/** A phone's keyboard writes all at once; nothing waits for the person to stop. */
const write = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });

it('shows what is wrong with an item only once it was checked', () => {
  open(
    { id: 'first', type: 'text', label: 'First Name' },
    { id: 'middle', type: 'text', label: 'Middle Name', optional: true },
  );
  expect(screen.queryByRole('alert')).toBeNull();

  expect(validate()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');
  expect(field('First Name')).toBeInvalid();
  expect(field('First Name')).toHaveAccessibleDescription('(This is a required field)');
  write('First Name', ' ');
  expect(validate()).toBeNull();
  write('First Name', 'Ana');
  expect(validate()).toEqual({ first: 'Ana', middle: undefined });
  expect(screen.queryByRole('alert')).toBeNull();
});

it('hands a text on when its field is left, trimmed where that is asked for', async () => {
  const user = userEvent.setup();
  open({ id: 'plain', label: 'Plain', type: 'text' }, { id: 'tidy', label: 'Tidy', type: 'text', autoTrim: true });

  await user.type(field('Plain'), ' a  b ');
  expect(form.items.plain?.value).toBeUndefined();
  await user.type(field('Tidy'), ' a  b ');
  expect(form.items.plain?.value).toBe(' a  b ');
  await user.tab();
  expect(form.items.tidy?.value).toBe('a b');
  expect(field('Tidy')).toHaveValue('a b');
});

it('counts the letters, and forgets its complaint when another one is due', () => {
  open({ id: 'note', label: 'Note', type: 'text', allowImmediateSync: true, validator: characterLimitValidator(5) });
  write('Note', '12345');
  expect(form.items.note?.valid).toBe(true);
  write('Note', '123456');
  expect(screen.getByRole('alert')).toHaveTextContent('(Maximum character length is 5)');
  write('Note', '');
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');
});

it('checks the e-mail address that was typed a moment before the button was pressed', () => {
  open({ id: 'email', type: 'email', label: 'Email', optional: true });
  write('Email', ' Ana@example.com ');
  expect(validate()).toEqual({ email: 'Ana@example.com' });
  write('Email', 'ana@example');
  expect(validate()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('(Email is invalid)');
});

it('finds no fault with an e-mail address before something is typed', () => {
  open({ id: 'email', type: 'email', label: 'Email' });
  expect(screen.queryByRole('alert')).toBeNull();
  write('Email', 'ana');
  fireEvent.blur(field('Email'));
  expect(screen.getByRole('alert')).toHaveTextContent('(Email is invalid)');
});

it('shows another person’s address in the same field, and forgets what was half typed', async () => {
  const clock = installFakeClock();
  open({ id: 'email', type: 'email', label: 'Email', value: 'ana@example.com' });
  write('Email', 'ana@exam');
  act(() => form.change({ email: { value: 'ben@example.com' } }));
  await clock.advance(200);
  expect(field('Email')).toHaveValue('ben@example.com');
  expect(form.items.email?.value).toBe('ben@example.com');
});

it('keeps a number typed with its own country, and the country with it', () => {
  open({ id: 'mobile', type: 'phoneNumber', label: 'Mobile Number', value: '+639171234567' });
  expect(field('Mobile Number')).toHaveValue('9171234567');

  write('Mobile Number', '+1 917 555 1234');
  expect(validate()).toEqual({ mobile: '+19175551234' });
  expect(field('Mobile Number')).toHaveValue('9175551234');
  expect(screen.getByRole('button', { name: 'Country code +1' })).toBeVisible();

  act(() => form.change({ mobile: { value: '+639189999999' } }));
  expect(field('Mobile Number')).toHaveValue('9189999999');
  expect(form.items.mobile).toMatchObject({ valid: true, countryCode: 'PH', formattedNumber: '+639189999999' });
});

it('refuses another country where none can be chosen, unless the number came with it', () => {
  const locked = { type: 'phoneNumber', singleCode: true, countryCode: 'PH' } as const;
  open({ id: 'typed', label: 'Typed', ...locked }, { id: 'given', label: 'Given', value: '+6591234567', ...locked });

  write('Typed', '+1 917 555 1234');
  expect(validate()).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent('Please enter a valid mobile number');
  write('Typed', '0917 123 4567');
  expect(validate()).toEqual({ typed: '+639171234567', given: '+6591234567' });
});

it('reads a Philippine number as one beside an account’s own from abroad, which stays what it is', () => {
  const own = '+1 917 555 1234';
  const locked = { type: 'phoneNumber', singleCode: true } as const;
  open(
    { id: 'begun', label: 'Begun', value: '+19175551234', ...locked },
    { id: 'kept', label: 'Kept', value: '+639178345678', given: '+19175551234', ...locked },
  );
  const corrected = String((field('Begun') as HTMLInputElement).value).replace(/4$/, '5');
  write('Begun', corrected);
  write('Kept', own);
  expect(validate()).toEqual({ begun: '+19175551235', kept: '+19175551234' });

  write('Begun', '917 834 5678');
  write('Kept', '213 373 4253');
  expect(validate()).toEqual({ begun: '+639178345678', kept: '+12133734253' });
  expect(screen.getByRole('button', { name: 'Country code +63' })).toBeVisible();
  write('Begun', own);
  expect(validate()).toMatchObject({ begun: '+19175551234' });
});

it('tells a screen of its own about a number, a moment after the last key', async () => {
  const { user, advance } = installFakeClock();
  const heard = jest.fn();
  render(
    <FormField__PhoneNumber item={{ id: 'mobile', type: 'phoneNumber' }} setValue={() => heard} showClearButton />,
  );
  expect(screen.queryByRole('button', { name: 'Clear' })).toBeNull();

  await user.type(field('Mobile Number'), '0917 123 4567');
  await advance(190);
  expect(heard).not.toHaveBeenCalled();
  await advance(10);
  expect(field('Mobile Number')).toHaveValue('9171234567');
  expect(heard.mock.lastCall).toEqual(['+639171234567', expect.objectContaining({ valid: true })]);

  await user.click(screen.getByRole('button', { name: 'Clear' }));
  expect(field('Mobile Number')).toHaveValue('');
  expect(heard.mock.lastCall).toEqual(['', expect.objectContaining({ valid: null, validatorErrorMessage: '' })]);
});
