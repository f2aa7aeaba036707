import { act, fireEvent, render, screen } from '@testing-library/react';
import { ScrollView, Text } from 'react-native';

import { useScrolling } from './useScrolling';

function List({ onStop }: { onStop: (position: { y: number }) => void }) {
  const { isScrolling, scrollProps } = useScrolling(onStop);
  return (
    <ScrollView testID="list" {...scrollProps}>
      <Text>{isScrolling ? 'scrolling' : 'stopped'}</Text>
    </ScrollView>
  );
}

it('shows whether a list is scrolling, and reports where it stops', () => {
  jest.useFakeTimers();
  const handleStop = jest.fn();
  render(<List onStop={handleStop} />);
  const scrollTo = (y: number) => {
    screen.getByTestId('list').scrollTop = y;
    fireEvent.scroll(screen.getByTestId('list'));
    act(() => void jest.advanceTimersByTime(100));
  };

  scrollTo(40);
  scrollTo(90);
  expect(screen.getByText('scrolling')).toBeVisible();
  expect(handleStop).not.toHaveBeenCalled();

  act(() => void jest.advanceTimersByTime(300));
  expect(screen.getByText('stopped')).toBeVisible();
  expect(handleStop.mock.calls).toEqual([[expect.objectContaining({ y: 90 })]]);
});
