import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';

import { createContext, createContextSelector, useContextValue } from './contextStore';

const Form = createContext<{ name?: string; age?: number }>();
const useForm = createContextSelector(Form);

const drawn = { name: 0 };

function Name() {
  drawn.name += 1;
  return <p>{useForm(({ name }) => name) ?? 'nobody'}</p>;
}
const Age = () => <p>{useForm(({ age }) => age)}</p>;
const readers = [<Name key="name" />, <Age key="age" />];

function Provider() {
  const [age, setAge] = useState(1);
  return (
    <Form value={useContextValue({ name: 'Liza', age })}>
      {readers}
      <button type="button" onClick={() => setAge(age + 1)} />
    </Form>
  );
}

it('draws only what reads the changed part', () => {
  render(<Provider />);
  const before = drawn.name;
  fireEvent.click(screen.getByRole('button'));
  expect(screen.getByText('2')).toBeVisible();
  expect(drawn.name).toBe(before);
});

it('reads an empty record without a provider', () => {
  render(readers);
  expect(screen.getByText('nobody')).toBeVisible();
});
