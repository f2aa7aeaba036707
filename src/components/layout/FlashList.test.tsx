/*
 * Checks the two things that the wrapper adds to Shopify's list: a late layout event of a removed
 * row does no harm, and the DOM order of the rows follows their visible order.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { FlashList } from './FlashList';

const createList = (names: string[]) => (
  <FlashList data={names} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />
);

it('ignores the layout event of a row that has been removed', async () => {
  const { rerender } = render(createList(['first', 'second']));
  // When the size of a row changes, React Native for Web reads the row's layout handler and calls it later.
  const row = (await screen.findByText('second')).parentElement as unknown as Record<string, (event: object) => void>;
  const handleLayout = row.__reactLayoutHandler;
  // Without this check, the optional call below would pass even if there were no handler to call.
  expect(handleLayout).toBeDefined();

  // The list shrinks from two rows to one, so the handler read above now belongs to an outdated
  // layout.
  rerender(createList(['second']));

  expect(() => handleLayout?.({ nativeEvent: { layout: { width: 0, height: 0 } } })).not.toThrow();
  expect(screen.getByText('second')).toBeVisible();
});

it('keeps the rows of the page in the order in which the user sees them', async () => {
  const { container, rerender } = render(createList(['third', 'fourth']));
  await screen.findByText('fourth');
  // The new rows come before the existing ones, so rows that are merely appended to the DOM would
  // be in the wrong order.
  rerender(createList(['first', 'second', 'third', 'fourth']));
  await waitFor(() => expect(container).toHaveTextContent('firstsecondthirdfourth'));
});
