import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { FlashList } from './FlashList';

const listOf = (data: string[]) => (
  <FlashList data={data} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />
);

it('passes over a size that arrives for a place the list no longer has', async () => {
  const { rerender } = render(listOf(['first', 'second']));
  // The browser's side takes a row's handler when its size changes, and calls it in a later turn.
  const row = (await screen.findByText('second')).parentElement as unknown as Record<string, (event: object) => void>;
  const reportSize = row.__reactLayoutHandler;
  expect(reportSize).toBeDefined();

  rerender(listOf(['second']));

  expect(() => reportSize?.({ nativeEvent: { layout: { width: 0, height: 0 } } })).not.toThrow();
  expect(screen.getByText('second')).toBeVisible();
});

it('keeps its rows in the page as they stand on the screen', async () => {
  const { container, rerender } = render(listOf(['third', 'fourth']));
  await screen.findByText('fourth');
  rerender(listOf(['first', 'second', 'third', 'fourth']));
  await waitFor(() => expect(container).toHaveTextContent('firstsecondthirdfourth'));
});
