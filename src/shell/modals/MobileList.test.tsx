import { openScreen } from '@test/openScreen';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { shellRoutes } from '../shellRoutes';

const routes = [{ name: 'Home', getComponent: () => () => <Text>Home</Text> }, ...(shellRoutes.modals ?? [])];
const openList = (params: object) => act(() => navigationRef.navigate('Modal__MobileList', params));
const waitForHome = () => waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Home'));

it('calls back with the pressed number, and once when the list is closed', async () => {
  const [DialButton, CancelButton] = [jest.fn(), jest.fn()];
  openScreen(routes);
  openList({ mobileList: ['0917 555 0100', '', '0917 555 0101'], DialButton, CancelButton });
  expect(screen.getAllByText(/^\d/)).toHaveLength(2);
  await userEvent.click(screen.getByText('0917 555 0101'));
  expect(DialButton.mock.calls).toEqual([['0917 555 0101']]);

  await userEvent.dblClick(screen.getByRole('button', { name: 'Close' }));
  await waitForHome();
  expect(CancelButton).toHaveBeenCalledTimes(1);
});

it('closes immediately if there are no numbers', async () => {
  openScreen(routes);
  openList({ mobileList: [] });
  await waitForHome();
});
