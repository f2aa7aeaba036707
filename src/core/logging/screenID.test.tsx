/*
 * Renders a component inside a real route to check where useAnalyticsScreenID takes the id from,
 * and that the suffix is appended in both cases.
 */
import { openScreen } from '@test/openScreen';
import { screen } from '@testing-library/react';
import { Text } from 'react-native';

import { AnalyticsScreenIDProvider, useAnalyticsScreenID } from './screenID';

const ScreenID = () => <Text>{useAnalyticsScreenID('_Save')}</Text>;

const ScreenIDInProvider = () => (
  <AnalyticsScreenIDProvider screenID="FilesAll">
    <ScreenID />
  </AnalyticsScreenIDProvider>
);

it.each([
  ['the route', ScreenID, 'Home_Save'],
  ['the nearest provider', ScreenIDInProvider, 'FilesAll_Save'],
])('gets the analytics id of the screen from %s', async (_, component, expectedID) => {
  // Both cases use the same route, so "FilesAll_Save" shows that a provider overrides it.
  openScreen([{ name: 'Tabbed/Home', getComponent: () => component }]);
  expect(await screen.findByText(expectedID)).toBeInTheDocument();
});
