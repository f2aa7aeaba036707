import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { Loading } from './Loading';
import { SafeScrollView } from './SafeScrollView';

it('a page’s body scrolls, and what stands at its bottom doesn’t', () => {
  render(
    <SafeScrollView scrollViewProps={{ testID: 'scrolling' }} bottomChildren={<Text>Save</Text>}>
      <Text>Terms</Text>
    </SafeScrollView>,
    { wrapper: SafeAreaProvider },
  );
  expect(screen.getByTestId('scrolling')).toContainElement(screen.getByText('Terms'));
  expect(screen.getByTestId('scrolling')).not.toContainElement(screen.getByText('Save'));
});

it('the loading cover goes when it is told to', () => {
  const { rerender } = render(<Loading visible />);
  expect(screen.getByText('Loading...')).toBeVisible();
  rerender(<Loading visible={false} />);
  expect(screen.queryByText('Loading...')).not.toBeInTheDocument();
});
