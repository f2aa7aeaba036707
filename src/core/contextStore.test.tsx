import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';

import { createContext, createContextSelector, useContextValue } from './contextStore';

const PatientContext = createContext<{ name?: string; age?: number }>();
const usePatient = createContextSelector(PatientContext);

const renderCounts = { name: 0 };

function Name() {
  renderCounts.name += 1;
  return <p>{usePatient(({ name }) => name) ?? 'no name'}</p>;
}
const Age = () => <p>{usePatient(({ age }) => age)}</p>;
const children = [<Name key="name" />, <Age key="age" />];

function Provider() {
  const [age, setAge] = useState(1);
  return (
    <PatientContext value={useContextValue({ name: 'Liza', age })}>
      {children}
      <button type="button" onClick={() => setAge(age + 1)} />
    </PatientContext>
  );
}

it('renders only the components whose selected part has changed', () => {
  render(<Provider />);
  const previousCount = renderCounts.name;
  fireEvent.click(screen.getByRole('button'));
  expect(screen.getByText('2')).toBeVisible();
  expect(renderCounts.name).toBe(previousCount);
});

it('contains an empty object if there is no provider', () => {
  render(children);
  expect(screen.getByText('no name')).toBeVisible();
});
