import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { AppFrame, navigateTo } from '@test/openScreen';
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { Button } from 'react-native';

import { navigationRef } from '@/core/navigation/references';

import { useBackKey } from './useBackKey';

const Stack = createNativeStackNavigator();
const calledHandlers: string[] = [];

function Form() {
  useBackKey(() => {
    calledHandlers.push('form');
    return true;
  });
  return <Panel />;
}

function Panel() {
  const [isOpen, setIsOpen] = useState(false);
  useBackKey(() => {
    calledHandlers.push('panel');
    return false;
  }, isOpen);
  return <Button title="Open panel" onPress={() => setIsOpen(true)} />;
}

const Picker = () => null;

it('calls the handlers of the focused screen, the newest first, and goes back if there are none', async () => {
  render(
    <AppFrame>
      <Stack.Navigator>
        <Stack.Screen name="Form" component={Form} />
        <Stack.Screen name="Picker" component={Picker} />
      </Stack.Navigator>
    </AppFrame>,
  );
  await userEvent.keyboard('{Escape}');
  expect(calledHandlers.splice(0)).toEqual(['form']);
  await userEvent.click(screen.getByText('Open panel'));
  await userEvent.keyboard('{Escape}');
  expect(calledHandlers.splice(0)).toEqual(['panel', 'form']);

  navigateTo('Picker');
  await userEvent.keyboard('{Escape}');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Form');
  expect(calledHandlers).toEqual([]);
  await userEvent.keyboard('{Escape}');
  expect(calledHandlers).toEqual(['panel', 'form']);
});
