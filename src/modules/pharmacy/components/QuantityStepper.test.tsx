import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { QuantityStepper } from './QuantityStepper';

it('reports a typed quantity immediately, and a typed 0 when the field loses focus', () => {
  const onChange = jest.fn();
  render(<QuantityStepper name="Paracetamol" quantity={2} onQuantityChange={onChange} />);
  const field = screen.getByLabelText('Quantity of Paracetamol');
  fireEvent.change(field, { target: { value: '5' } });
  expect(onChange.mock.calls).toEqual([[5, true]]);
  // The parent component has not accepted the quantity.
  expect(field).toHaveValue('2');
  fireEvent.change(field, { target: { value: '0' } });
  expect(onChange).toHaveBeenCalledTimes(1);
  fireEvent.blur(field);
  expect(onChange.mock.lastCall?.[0]).toBe(0);
});

function StepperWithState() {
  const [quantity, setQuantity] = useState(30);
  return <QuantityStepper name="Paracetamol" quantity={quantity} onQuantityChange={setQuantity} />;
}

it('restores the previous quantity after the typed text is deleted', async () => {
  render(<StepperWithState />);
  const field = screen.getByLabelText('Quantity of Paracetamol');
  await userEvent.clear(field);
  await userEvent.type(field, '45{Backspace}{Backspace}{Tab}');
  expect(field).toHaveValue('30');
});
