import { act, render, screen } from '@testing-library/react';

import { ActivityIndicator } from './ActivityIndicator';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const parts = () => screen.getByRole('progressbar').childElementCount;
const nextTurn = () => act(() => jest.advanceTimersByTime(0));

it('the logo comes first and the arc joins on the next turn, unless it lasts 0', () => {
  const { rerender } = render(<ActivityIndicator size="large" />);
  expect(screen.getByRole('progressbar')).toHaveStyle({ width: '50px' });
  expect(parts()).toBe(1);
  nextTurn();
  expect(parts()).toBe(2);

  rerender(<ActivityIndicator duration={0} />);
  nextTurn();
  expect(parts()).toBe(1);
});
