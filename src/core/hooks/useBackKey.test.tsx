import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppFrame, navigateTo } from '@test/openScreen';
import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';

import { useBackKey } from './useBackKey';

const Stack = createNativeStackNavigator();
const asked: string[] = [];

function Form() {
  useBackKey(() => asked.push('form') > 0);
  useBackKey(() => asked.push('panel') < 0);
  useBackKey(() => asked.push('closed panel') > 0, false);
  return null;
}

const Picker = () => null;

it('asks the screen in front, last one first, and goes back when nobody uses the key', async () => {
  render(
    <AppFrame>
      <Stack.Navigator>
        <Stack.Screen name="Form" component={Form} />
        <Stack.Screen name="Picker" component={Picker} />
      </Stack.Navigator>
    </AppFrame>,
  );
  await userEvent.keyboard('{Escape}');
  expect(asked).toEqual(['panel', 'form']);

  navigateTo('Picker');
  await userEvent.keyboard('{Escape}');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Form');
  expect(asked).toEqual(['panel', 'form']);
});
