/*
 * Checks which part of a page scrolls, and that the loading modal follows its `visible` prop.
 */
import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { Loading } from './Loading';
import { SafeScrollView } from './SafeScrollView';

it('scrolls the content of a page but not its bottom row', () => {
  render(
    <SafeScrollView scrollViewProps={{ testID: 'scrolling' }} bottomChildren={<Text>Save</Text>}>
      <Text>Terms</Text>
    </SafeScrollView>,
    { wrapper: SafeAreaProvider },
  );
  // The test ID reaches the scroll view through `scrollViewProps`, so it marks exactly the part
  // that scrolls.
  expect(screen.getByTestId('scrolling')).toContainElement(screen.getByText('Terms'));
  expect(screen.getByTestId('scrolling')).not.toContainElement(screen.getByText('Save'));
});

it('hides the loading indicator when it is no longer visible', () => {
  const { rerender } = render(<Loading visible />);
  // The text must be there first, or its absence below would prove nothing.
  expect(screen.getByText('Loading...')).toBeVisible();
  rerender(<Loading visible={false} />);
  // `queryByText` returns null if there is no match, whereas `getByText` would throw before the
  // expectation runs.
  expect(screen.queryByText('Loading...')).not.toBeInTheDocument();
});
