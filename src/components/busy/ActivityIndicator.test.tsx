import { act, render, screen } from '@testing-library/react';

import { ActivityIndicator } from './ActivityIndicator';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const countParts = () => screen.getByRole('progressbar').childElementCount;
const runTimers = () => act(() => jest.advanceTimersByTime(0));

it('shows the logo first and then the arc, unless its duration is 0', () => {
  const { rerender } = render(<ActivityIndicator size="large" />);
  expect(screen.getByRole('progressbar')).toHaveStyle({ width: '50px' });
  expect(countParts()).toBe(1);
  runTimers();
  expect(countParts()).toBe(2);

  rerender(<ActivityIndicator duration={0} />);
  runTimers();
  expect(countParts()).toBe(1);
});
