import { drag } from '@test/drag';
import { render, screen } from '@testing-library/react';
import { ScrollView, Text } from 'react-native';

import { RefreshControl } from './RefreshControl';

it.each([
  ['down from the top', 10, 100, 0, 1],
  ['not far enough', 0, 50, 0, 0],
  ['sideways', 200, 100, 0, 0],
  ['from further down the list', 0, 200, 40, 0],
])('refreshes a list that is pulled: %s', async (_, right, down, scrolled, times) => {
  const refresh = jest.fn();
  render(
    <ScrollView testID="list" refreshControl={<RefreshControl refreshing={false} onRefresh={refresh} />}>
      <Text>Visits</Text>
    </ScrollView>,
  );
  screen.getByTestId('list').scrollTop = scrolled;

  await drag(screen.getByText('Visits'), right, down);
  expect(refresh).toHaveBeenCalledTimes(times);
});
