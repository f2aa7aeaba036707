import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { installFakeClock } from '@test/clock';
import { AppFrame, navigateTo } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { AppointmentsFetcher } from './AppointmentsFetcher';
import { AppointmentData } from './provider/AppointmentData';

const Stack = createNativeStackNavigator();

function RefreshStatus() {
  const { ready, refreshing, failure } = AppointmentData.useValue();
  if (refreshing) return <Text>Loading</Text>;
  return <Text>{failure ? 'Failed' : ready && 'Loaded'}</Text>;
}

const listsPath = '/api/appointments';

const renderScreens = () =>
  render(
    <AppFrame>
      <TokenData.provider>
        <AppointmentData.provider>
          <RefreshStatus />
          <Stack.Navigator>
            <Stack.Screen name="Home" component={AppointmentsFetcher} />
            <Stack.Screen name="List" component={AppointmentsFetcher} />
          </Stack.Navigator>
        </AppointmentData.provider>
      </TokenData.provider>
    </AppFrame>,
  );

afterEach(() => sandbox.delete('/faults'));

it('continues the refresh when the patient opens another screen with appointments', async () => {
  await signIn();
  await sandbox.addFault({ path: `${listsPath}/`, delay: 400, times: 99 });
  renderScreens();
  await waitFor(async () => expect(await sandbox.getRequests(listsPath)).not.toEqual([]));
  navigateTo('List');
  expect(await screen.findByText('Loaded')).toBeVisible();
});

it('refreshes again 45 seconds after the end of a refresh, even if it failed', async () => {
  await signIn();
  await sandbox.addFault({ path: `${listsPath}/`, status: 'drop', times: 99 });
  const clock = installFakeClock();
  renderScreens();
  await screen.findByText('Failed');
  const initialRequests = await sandbox.getRequests(listsPath);

  await clock.advance(43_000);
  expect(await sandbox.getRequests(listsPath)).toHaveLength(initialRequests.length);
  await clock.advance(3000);
  expect(screen.getByText('Loading')).toBeVisible();
  await waitFor(async () => {
    const requests = await sandbox.getRequests(listsPath);
    expect(requests.length).toBeGreaterThan(initialRequests.length);
  });
});
