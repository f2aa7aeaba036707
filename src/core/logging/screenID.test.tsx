import { openScreen } from '@test/openScreen';
import { screen } from '@testing-library/react';
import { Text } from 'react-native';

import { AnalyticsScreenIDProvider, useAnalyticsScreenID } from './screenID';

const ID = () => <Text>{useAnalyticsScreenID('_Save')}</Text>;

const WithProvider = () => (
  <AnalyticsScreenIDProvider screenID="FilesAll">
    <ID />
  </AnalyticsScreenIDProvider>
);

it.each([
  ['the open route', ID, 'Home_Save'],
  ['the nearest provider', WithProvider, 'FilesAll_Save'],
])('the screen’s id comes from %s', async (_, component, expected) => {
  openScreen([{ name: 'Tabbed/Home', getComponent: () => component }]);
  expect(await screen.findByText(expected)).toBeInTheDocument();
});
