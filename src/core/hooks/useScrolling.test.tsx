import { act, fireEvent, render, screen } from '@testing-library/react';
import { ScrollView, Text } from 'react-native';

import { useScrolling } from './useScrolling';

function List({ onRest }: { onRest: (position: { y: number }) => void }) {
  const { scrolling, scrollProps } = useScrolling(onRest);
  return (
    <ScrollView testID="list" {...scrollProps}>
      <Text>{scrolling ? 'moving' : 'resting'}</Text>
    </ScrollView>
  );
}

it('tells when a list moves and where it comes to rest', () => {
  jest.useFakeTimers();
  const rested = jest.fn();
  render(<List onRest={rested} />);
  const scrollTo = (y: number) => {
    screen.getByTestId('list').scrollTop = y;
    fireEvent.scroll(screen.getByTestId('list'));
    act(() => void jest.advanceTimersByTime(100));
  };

  scrollTo(40);
  scrollTo(90);
  expect(screen.getByText('moving')).toBeVisible();
  expect(rested).not.toHaveBeenCalled();

  act(() => void jest.advanceTimersByTime(300));
  expect(screen.getByText('resting')).toBeVisible();
  expect(rested.mock.calls).toEqual([[expect.objectContaining({ y: 90 })]]);
});
