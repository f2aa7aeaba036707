import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { control } from '@test/control';
import { AppFrame, navigateTo } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { AppointmentsFetcher } from './AppointmentsFetcher';
import { AppointmentData } from './provider/AppointmentData';

const Stack = createNativeStackNavigator();

const State = () => <Text>{AppointmentData.useValue(({ ready }) => (ready ? 'All there' : 'On their way'))}</Text>;

it('goes on when the patient opens another screen with appointments meanwhile', async () => {
  await signIn();
  const lists = '/api/appointments';
  await control.fault({ path: `${lists}/`, delay: 400, times: 99 });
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
  await waitFor(async () => expect(await control.calls(lists)).not.toEqual([]));
  navigateTo('List');
  expect(await screen.findByText('All there')).toBeVisible();
});
