import { installFakeClock } from '@test/clock';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';

import { FormComponent } from '../FormComponent';
import type { FormItem, ItemProps } from '../types';
import { type FormState, useFormItems } from '../useFormItems';
import type { FormComponentProps, FormHandle } from './types';

let form: FormState;

function Form({ items, ...props }: { items: FormItem[] } & Partial<FormComponentProps>) {
  form = useFormItems(() => items, 'Order');
  return <FormComponent {...form.props} {...props} />;
}

const text = (id: string, more?: object): FormItem => ({
  id,
  type: 'text',
  label: id,
  allowImmediateSync: true,
  ...more,
});
const write = (name: string, value: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });

it('checks the items of the order, hidden ones too, and tells its host without marking any', async () => {
  const clock = installFakeClock();
  const [validity, invalid] = [jest.fn(), jest.fn()];
  const items = [text('a'), text('b', { visible: false }), text('c'), text('d'), text('elsewhere')];
  const order = [['d', { data: ['b', ['__blank__', 'a']] }], null, 'unknown', { data: 'c' }];
  render(<Form items={items} order={order} onFormValidityCheck={validity} invalidItemsReporting={invalid} />);
  expect(screen.getAllByRole('textbox').map((field) => field.getAttribute('aria-label'))).toEqual(['d', 'a', 'c']);

  write('a', 'filled');
  await clock.advance(40);
  expect(validity.mock.calls).toEqual([[{ data: false }]]);
  expect(invalid.mock.calls).toEqual([[['d', 'b', 'c']]]);
  expect(screen.queryByRole('alert')).toBeNull();
});

it('draws again only the field that was written, and those that follow other items', () => {
  // Only its field reads this setting.
  const drawn = jest.fn();
  const still = Object.defineProperty(text('still'), 'autoTrim', { get: drawn });
  const echo = text('echo', { label: ({ formData }: ItemProps) => `Is it ${formData.name?.value}?` });
  render(<Form items={[text('name'), still, echo]} />);
  expect(drawn).toHaveBeenCalled();
  drawn.mockClear();

  write('name', 'Ana');
  expect(screen.getByRole('textbox', { name: 'Is it Ana?' })).toBeVisible();
  expect(drawn).not.toHaveBeenCalled();
});

it('writes what still stands in a field to the record for which it was typed', () => {
  const changed = jest.fn();
  const street = { street: text('street', { allowImmediateSync: false }) };
  const form = (targetData: string) => (
    <FormComponent formName="Order" order={['street']} data={street} targetData={targetData} onDataChange={changed} />
  );
  const { rerender } = render(form('ana'));
  write('street', 'Rizal');
  rerender(form('liza'));
  expect(changed.mock.calls).toMatchObject([['ana', { street: { value: 'Rizal' } }]]);
  expect(screen.getByRole('textbox', { name: 'street' })).toHaveValue('');
});

it('saves what was typed a second after the last change, not what was filled in, and nothing after closing', async () => {
  const clock = installFakeClock();
  const save = jest.fn();
  const items = [
    text('note', { valueExtractor: ({ value }: FormItem) => String(value).toUpperCase() }),
    text('street', { value: 'Rizal', given: 'Rizal' }),
    text('secret', { cacheSetting: { disabled: true } }),
    { id: 'number', type: 'phoneNumber', value: '0917 555 0111', given: '0917 555 0111' } as const,
  ];
  const { unmount } = render(
    <Form items={items} updateLastForm={save} formVersions={{ Order: 3 }} tokenObject={{ token: 'T' }} />,
  );
  for (const street of ['Mabini', 'Rizal']) {
    write('street', street);
    write('note', 'abc');
    await clock.advance(900);
  }
  write('secret', 'abc');
  expect(save).not.toHaveBeenCalled();
  await clock.advance(100);
  write('note', 'late');
  unmount();
  await clock.advance(1000);
  expect(save.mock.calls).toEqual([[{ Order__T: { note: 'ABC', __version: 3 } }]]);
});

function Patient({ item, setValue, targetData }: ItemProps) {
  const inner = useFormItems(() => [{ id: 'email', type: 'email', label: 'Email', value: 'ana@example.com' }]);
  const tell = ({ data }: Record<string, boolean>) => setValue(targetData, item.id)(data);
  return <FormComponent {...inner.props} onFormValidityCheck={tell} />;
}

function Relative() {
  return <FormComponent {...useFormItems(() => [text('relative')]).props} marksWithOuterForm />;
}

it('marks what is missing after a press, and not when it only takes in what was typed', () => {
  const shown = { type: 'custom', validatorMessageOnly: true } as const;
  const city: FormItem = { id: 'city', ...shown, component: () => null, validator: () => ({ valid: undefined }) };
  const handle = createRef<FormHandle>();
  render(<Form ref={handle} items={[city, { id: 'person', ...shown, component: Relative, value: true }]} />);
  act(() => handle.current?.writePending());
  expect(screen.queryByRole('alert')).toBeNull();
  act(() => expect(handle.current?.validateTargetData()).toBeNull());
  expect(screen.getAllByRole('alert')).toHaveLength(2);
});

it('asks a form within an item how it stands before it checks that item', () => {
  render(<Form items={[{ id: 'patient', type: 'custom', component: Patient, value: true }]} />);

  write('Email', 'ana@');
  act(() => expect(form.validate()).toBeNull());
  write('Email', 'ana@example.ph');
  act(() => expect(form.validate()).toEqual({ patient: true }));
});
