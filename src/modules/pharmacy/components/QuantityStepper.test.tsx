import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { QuantityStepper } from './QuantityStepper';

it('counts a typed number at once, and a 0 when the field is left', () => {
  const onChange = jest.fn();
  render(<QuantityStepper name="Paracetamol" quantity={2} onQuantityChange={onChange} />);
  const field = screen.getByLabelText('Quantity of Paracetamol');
  fireEvent.change(field, { target: { value: '5' } });
  expect(onChange.mock.calls).toEqual([[5, true]]);
  // The owner didn't take it.
  expect(field).toHaveValue('2');
  fireEvent.change(field, { target: { value: '0' } });
  expect(onChange).toHaveBeenCalledTimes(1);
  fireEvent.blur(field);
  expect(onChange.mock.lastCall?.[0]).toBe(0);
});

function Owner() {
  const [quantity, setQuantity] = useState(30);
  return <QuantityStepper name="Paracetamol" quantity={quantity} onQuantityChange={setQuantity} />;
}

it('returns to the number before the typing once the field is emptied', async () => {
  render(<Owner />);
  const field = screen.getByLabelText('Quantity of Paracetamol');
  await userEvent.clear(field);
  await userEvent.type(field, '45{Backspace}{Backspace}{Tab}');
  expect(field).toHaveValue('30');
});
