import { fireEvent, render, screen } from '@testing-library/react';

import { QuantityStepper } from './QuantityStepper';

it.each([
  ['counts when its row is scrolled away', 2, [[5]]],
  ['is dropped when its row is removed', 0, []],
])('a number in a field that is never left %s', (_, lastQuantity, reports) => {
  const onChange = jest.fn();
  const stepper = (quantity: number) => (
    <QuantityStepper name="Paracetamol" quantity={quantity} onQuantityChange={onChange} />
  );
  const { rerender, unmount } = render(stepper(2));
  fireEvent.change(screen.getByLabelText('Quantity of Paracetamol'), { target: { value: '5' } });
  rerender(stepper(lastQuantity));
  unmount();
  expect(onChange.mock.calls).toEqual(reports);
});
