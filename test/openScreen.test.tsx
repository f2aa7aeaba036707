import { screen } from '@testing-library/react';
import { Text } from 'react-native';

import type { Route } from '@/core/navigation/Route';
import { useAppSelector } from '@/core/store/useAppSelector';

import { openScreen } from './openScreen';
import { signIn } from './signIn';

const First = () => {
  const firstName = useAppSelector((state) => state.Account.details.firstname);
  return <Text>{`Hello, ${firstName}`}</Text>;
};
const Second = ({ route }: { route: { params: { from: string } } }) => (
  <Text>{`You come from ${route.params.from}`}</Text>
);
const routes: Route[] = [
  { name: 'First', getComponent: () => First },
  { name: 'Second', getComponent: () => Second },
];

it('opens the first screen for the signed-in account', async () => {
  await signIn({ firstname: 'Amihan' });
  openScreen(routes);

  expect(await screen.findByText('Hello, Amihan')).toBeVisible();
});

it('opens the screen with the given name and params', async () => {
  openScreen(routes, 'Second', { from: 'Cebu' });

  expect(await screen.findByText('You come from Cebu')).toBeVisible();
});
