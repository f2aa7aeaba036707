import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { controlClock } from '@test/clock';
import { control } from '@test/control';
import { AppFrame, navigateTo } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { AppointmentsFetcher } from './AppointmentsFetcher';
import { AppointmentData } from './provider/AppointmentData';

const Stack = createNativeStackNavigator();

function State() {
  const { ready, refreshing, failure } = AppointmentData.useValue();
  if (refreshing) return <Text>On their way</Text>;
  return <Text>{failure ? 'Failed' : ready && 'All there'}</Text>;
}

const lists = '/api/appointments';

const open = () =>
  render(
    <AppFrame>
      <TokenData.provider>
        <AppointmentData.provider>
          <State />
          <Stack.Navigator>
            <Stack.Screen name="Home" component={AppointmentsFetcher} />
            <Stack.Screen name="List" component={AppointmentsFetcher} />
          </Stack.Navigator>
        </AppointmentData.provider>
      </TokenData.provider>
    </AppFrame>,
  );

afterEach(() => control.delete('/faults'));

it('goes on when the patient opens another screen with appointments meanwhile', async () => {
  await signIn();
  await control.fault({ path: `${lists}/`, delay: 400, times: 99 });
  open();
  await waitFor(async () => expect(await control.calls(lists)).not.toEqual([]));
  navigateTo('List');
  expect(await screen.findByText('All there')).toBeVisible();
});

it('asks again 45 seconds after a refresh has ended, also one that failed', async () => {
  await signIn();
  await control.fault({ path: `${lists}/`, status: 'drop', times: 99 });
  const clock = controlClock();
  open();
  await screen.findByText('Failed');
  const asked = (await control.calls(lists)).length;

  await clock.pass(43_000);
  expect(await control.calls(lists)).toHaveLength(asked);
  await clock.pass(3000);
  expect(screen.getByText('On their way')).toBeVisible();
  await waitFor(async () => expect((await control.calls(lists)).length).toBeGreaterThan(asked));
});
