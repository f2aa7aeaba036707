/*
 * Drags a list by a given distance and counts the refreshes.
 */
import { drag } from '@test/drag';
import { render, screen } from '@testing-library/react';
import { ScrollView, Text } from 'react-native';

import { RefreshControl } from './RefreshControl';

// Only the first case meets every condition. The others each break one: 50 is below the minimum of
// 80, 200 sideways exceeds 100 down, and a list scrolled by 40 isn't at its top.
it.each([
  { gesture: 'down from the top', right: 10, down: 100, scrollTop: 0, refreshCount: 1 },
  { gesture: 'not far enough', right: 0, down: 50, scrollTop: 0, refreshCount: 0 },
  { gesture: 'sideways', right: 200, down: 100, scrollTop: 0, refreshCount: 0 },
  { gesture: 'down while scrolled', right: 0, down: 200, scrollTop: 40, refreshCount: 0 },
])('refreshes a list $refreshCount times if it is pulled $gesture', async (testCase) => {
  const handleRefresh = jest.fn();
  render(
    <ScrollView testID="list" refreshControl={<RefreshControl refreshing={false} onRefresh={handleRefresh} />}>
      <Text>Visits</Text>
    </ScrollView>,
  );
  // Set before the drag, because the position is already checked when the pull starts.
  screen.getByTestId('list').scrollTop = testCase.scrollTop;

  await drag(screen.getByText('Visits'), testCase.right, testCase.down);
  expect(handleRefresh).toHaveBeenCalledTimes(testCase.refreshCount);
});
