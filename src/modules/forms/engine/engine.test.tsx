/*
 * Tests the form engine through rendered forms: validation, rendering, drafts and nested forms.
 * Most tests render `TestForm`, type into its fields, and then check the callbacks or the screen.
 * Tests that depend on a delay install a fake clock before they render.
 */
import { installFakeClock } from '@test/clock';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';

import { FormComponent } from '../FormComponent';
import type { FormItem, ItemProps } from '../types';
import { type FormState, useFormItems } from '../useFormItems';
import type { FormComponentProps, FormHandle } from './types';

/**
 * `TestForm` replaces this state in each render, so read it after `render`, and again after a
 * change.
 */
let form: FormState;

function TestForm({ items, ...props }: { items: FormItem[] } & Partial<FormComponentProps>) {
  form = useFormItems(() => items, 'Order');
  // The props of the test come last, so they can replace those from `useFormItems`.
  return <FormComponent {...form.props} {...props} />;
}

/**
 * With `allowImmediateSync`, typed text reaches the form without waiting in the field. `settings`
 * comes last, so a test can turn this off.
 */
const createTextItem = (id: string, settings?: object): FormItem => ({
  id,
  type: 'text',
  label: id,
  allowImmediateSync: true,
  ...settings,
});
const enterText = (fieldName: string, text: string) =>
  fireEvent.change(screen.getByRole('textbox', { name: fieldName }), { target: { value: text } });

it('validates all items in `order`, even hidden ones, and reports the result without showing errors', async () => {
  const clock = installFakeClock();
  const handleValidity = jest.fn();
  const handleInvalidItems = jest.fn();
  const items = [
    createTextItem('a'),
    createTextItem('b', { visible: false }),
    createTextItem('c'),
    createTextItem('d'),
    createTextItem('not in order'),
  ];
  // Nested rows and `data` objects are flattened to d, b, a, c. The blank, the `null` and the
  // unknown id don't lead to an item.
  const order = [['d', { data: ['b', ['__blank__', 'a']] }], null, 'unknown', { data: 'c' }];
  render(
    <TestForm
      items={items}
      order={order}
      onFormValidityCheck={handleValidity}
      invalidItemsReporting={handleInvalidItems}
    />,
  );
  const fieldNames = screen.getAllByRole('textbox').map((field) => field.getAttribute('aria-label'));
  expect(fieldNames).toEqual(['d', 'a', 'c']);

  enterText('a', 'filled');
  // The same delay as `VALIDITY_DELAY_MS` in `createEngine`.
  await clock.advance(40);
  expect(handleValidity.mock.calls).toEqual([[{ data: false }]]);
  // The ids follow `order`, not `items`. The hidden "b" is reported, but "a" is filled in and "not
  // in order" isn't validated at all.
  expect(handleInvalidItems.mock.calls).toEqual([[['d', 'b', 'c']]]);
  // `reportValidity` only passes on the result and doesn't write the validated items back, so the
  // fields don't learn about their errors.
  expect(screen.queryByRole('alert')).toBeNull();
});

it('after a change, only renders the changed item and items that depend on others', () => {
  // Only the field of the item reads `autoTrim`, so a call of the getter means that the field renders.
  const handleRender = jest.fn();
  // `defineProperty` makes the getter non-enumerable, so copying the item with a spread doesn't
  // call it.
  const independentItem = Object.defineProperty(createTextItem('independent'), 'autoTrim', { get: handleRender });
  const dependentItem = createTextItem('dependent', {
    label: ({ formData }: ItemProps) => `Is it ${formData.name?.value}?`,
  });
  render(<TestForm items={[createTextItem('name'), independentItem, dependentItem]} />);
  // Proves that a render does call the getter. Otherwise the last check could pass without testing
  // anything.
  expect(handleRender).toHaveBeenCalled();
  handleRender.mockClear();

  enterText('name', 'Ana');
  expect(screen.getByRole('textbox', { name: 'Is it Ana?' })).toBeVisible();
  expect(handleRender).not.toHaveBeenCalled();
});

it('when it shows other data, writes the text that was still in a field to the previous data', () => {
  const handleDataChange = jest.fn();
  // Without immediate sync, the text is still only in the field when the form switches to other
  // data.
  const formData = { street: createTextItem('street', { allowImmediateSync: false }) };
  const renderFormFor = (targetData: string) => (
    <FormComponent
      formName="Order"
      order={['street']}
      data={formData}
      targetData={targetData}
      onDataChange={handleDataChange}
    />
  );
  const { rerender } = render(renderFormFor('ana'));
  enterText('street', 'Rizal');
  rerender(renderFormFor('liza'));
  // There has to be exactly one call, and it has to name the data that was shown while the patient
  // typed.
  expect(handleDataChange.mock.calls).toMatchObject([['ana', { street: { value: 'Rizal' } }]]);
  expect(screen.getByRole('textbox', { name: 'street' })).toHaveValue('');
});

it('saves a draft one second after the last change, without prefilled values, and never after closing', async () => {
  const clock = installFakeClock();
  const saveDraft = jest.fn();
  const items = [
    createTextItem('note', { valueExtractor: ({ value }: FormItem) => String(value).toUpperCase() }),
    createTextItem('street', { value: 'Rizal', prefilledValue: 'Rizal' }),
    createTextItem('secret', { cacheSetting: { disabled: true } }),
    { id: 'number', type: 'phoneNumber', value: '0917 555 0111', prefilledValue: '0917 555 0111' } as const,
  ];
  const { unmount } = render(
    <TestForm items={items} updateLastForm={saveDraft} formVersions={{ Order: 3 }} tokenObject={{ token: 'T' }} />,
  );
  // The change to "Rizal" at 900 ms restarts the delay, so the draft is due at 1900 ms.
  for (const street of ['Mabini', 'Rizal']) {
    enterText('street', street);
    enterText('note', 'abc');
    await clock.advance(900);
  }
  // At 1800 ms, this change doesn't restart the delay, because the item isn't stored in drafts.
  enterText('secret', 'abc');
  expect(saveDraft).not.toHaveBeenCalled();
  await clock.advance(100);
  // Schedules another draft, which closing the form has to cancel.
  enterText('note', 'late');
  unmount();
  await clock.advance(1000);
  // The note is saved as its extracted value. The draft also has entries for `street` and
  // `number`, but they are `undefined` because both values are prefilled, and `toEqual` ignores
  // such entries.
  expect(saveDraft.mock.calls).toEqual([[{ Order__T: { note: 'ABC', __version: 3 } }]]);
});

/** An item with a nested form. Its value is the validity of that form. */
function NestedEmailForm({ item, setValue, targetData }: ItemProps) {
  const nestedForm = useFormItems(() => [{ id: 'email', type: 'email', label: 'Email', value: 'ana@example.com' }]);
  // The nested form has no `targetData`, so it reports its validity under the default id `data`.
  const writeValidity = ({ data: isValid }: Record<string, boolean>) => setValue(targetData, item.id)(isValid);
  return <FormComponent {...nestedForm.props} onFormValidityCheck={writeValidity} />;
}

function NestedNameForm() {
  // `showsErrorsOnParentSubmit` makes the nested form validate its own items as a submit when the
  // outer form is submitted.
  return <FormComponent {...useFormItems(() => [createTextItem('name')]).props} showsErrorsOnParentSubmit />;
}

it('shows missing values after a submit, but not when it only writes the typed text', () => {
  const settings = { type: 'custom', validatorMessageOnly: true } as const;
  const undecidedItem: FormItem = {
    id: 'city',
    ...settings,
    component: () => null,
    validator: () => ({ valid: undefined }),
  };
  // The value is `true` from the start, so the error of this form can only come from the name
  // inside it.
  const nestedFormItem: FormItem = { id: 'person', ...settings, component: NestedNameForm, value: true };
  const formRef = createRef<FormHandle>();
  render(<TestForm ref={formRef} items={[undecidedItem, nestedFormItem]} />);
  act(() => formRef.current?.writePending());
  expect(screen.queryByRole('alert')).toBeNull();
  act(() => expect(formRef.current?.validateTargetData()).toBeNull());
  // One alert is for the undecided city, which a submit turns invalid, and one is for the empty
  // name in the nested form.
  expect(screen.getAllByRole('alert')).toHaveLength(2);
});

it('updates the validity of a nested form before it validates the item that contains the form', () => {
  render(<TestForm items={[{ id: 'patient', type: 'custom', component: NestedEmailForm, value: true }]} />);

  enterText('Email', 'ana@');
  // The validity timer of the nested form hasn't run yet. The outer form only sees the invalid
  // email because `flushForOuterForm` reports the validity at once.
  act(() => expect(form.validate()).toBeNull());
  enterText('Email', 'ana@example.ph');
  act(() => expect(form.validate()).toEqual({ patient: true }));
});
