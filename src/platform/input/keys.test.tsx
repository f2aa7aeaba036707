import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Switch } from '@/components/inputs/Switch';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';

type RenderControl = (onPress: () => void) => React.ReactElement;

it.each<[string, string, RenderControl]>([
  ['a link in a text', '{Enter}', (onPress) => <Text role="link" onPress={onPress} />],
  ['a touchable link', '{Enter}', (onPress) => <Touchable role="link" onPress={onPress} />],
  ['a checkbox', ' ', (onPress) => <SystemCheckbox checkboxLabel="Agreed" onPress={onPress} />],
  ['a switch', ' ', (onPress) => <Switch onValueChange={onPress} />],
])('presses %s once by its key', async (_controlName, key, renderControl) => {
  const handlePress = jest.fn();
  render(renderControl(handlePress));

  await userEvent.tab();
  await userEvent.keyboard(key);

  expect(handlePress).toHaveBeenCalledTimes(1);
});

it('makes a radio group one stop for the Tab key, and moves the focus inside it with the arrow keys', async () => {
  const handlePress = jest.fn();
  render(
    <>
      <View role="radiogroup" aria-label="City">
        <RadioSelection label="Cebu" onPress={handlePress} />
        <RadioSelection label="Davao" disabled onPress={handlePress} />
        <RadioSelection label="Iloilo" selected onPress={handlePress} />
        <RadioSelection label="Manila" onPress={handlePress} />
      </View>
      <Touchable onPress={handlePress}>
        <Text>Next</Text>
      </Touchable>
    </>,
  );
  const focusedLabels: unknown[] = [];
  for (const key of ['{Tab}', '{ArrowDown}', '{ArrowDown}', '{ArrowLeft}', '{Tab}', '{Shift>}{Tab}{/Shift}']) {
    await userEvent.keyboard(key);
    focusedLabels.push(document.activeElement?.textContent);
  }
  expect(focusedLabels).toEqual(['Iloilo', 'Manila', 'Cebu', 'Manila', 'Next', 'Iloilo']);
  expect(handlePress).not.toHaveBeenCalled();
});
