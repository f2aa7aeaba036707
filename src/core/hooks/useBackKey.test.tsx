import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppFrame, navigateTo } from '@test/openScreen';
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { Button } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { useBackKey } from './useBackKey';

const Stack = createNativeStackNavigator();
const asked: string[] = [];

function Form() {
  useBackKey(() => asked.push('form') > 0);
  return <Panel />;
}

function Panel() {
  const [isOpen, setOpen] = useState(false);
  useBackKey(() => asked.push('panel') < 0, isOpen);
  return <Button title="Open panel" onPress={() => setOpen(true)} />;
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
  expect(asked.splice(0)).toEqual(['form']);
  await userEvent.click(screen.getByText('Open panel'));
  await userEvent.keyboard('{Escape}');
  expect(asked.splice(0)).toEqual(['panel', 'form']);

  navigateTo('Picker');
  await userEvent.keyboard('{Escape}');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Form');
  expect(asked).toEqual([]);
  await userEvent.keyboard('{Escape}');
  expect(asked).toEqual(['panel', 'form']);
});
