import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { RadioSelection } from '@/components/inputs/RadioSelection';
import { Switch } from '@/components/inputs/Switch';
import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';

type Draw = (press: () => void) => React.ReactElement;

it.each<[string, string, Draw]>([
  ['a link in a text', '{Enter}', (press) => <Text role="link" onPress={press} />],
  ['a touchable link', '{Enter}', (press) => <Touchable role="link" onPress={press} />],
  ['a tick box', ' ', (press) => <SystemCheckbox checkboxLabel="Agreed" onPress={press} />],
  ['a switch', ' ', (press) => <Switch onValueChange={press} />],
])('presses %s once by its key', async (_what, key, draw) => {
  const press = jest.fn();
  render(draw(press));

  await userEvent.tab();
  await userEvent.keyboard(key);

  expect(press).toHaveBeenCalledTimes(1);
});

it('makes a group of radio buttons one stop, in which the arrows move', async () => {
  const choose = jest.fn();
  render(
    <>
      <View role="radiogroup" aria-label="City">
        <RadioSelection label="Cebu" onPress={choose} />
        <RadioSelection label="Davao" disabled onPress={choose} />
        <RadioSelection label="Iloilo" selected onPress={choose} />
        <RadioSelection label="Manila" onPress={choose} />
      </View>
      <Touchable onPress={choose}>
        <Text>Next</Text>
      </Touchable>
    </>,
  );
  const stops: unknown[] = [];
  for (const key of ['{Tab}', '{ArrowDown}', '{ArrowDown}', '{ArrowLeft}', '{Tab}', '{Shift>}{Tab}{/Shift}']) {
    await userEvent.keyboard(key);
    stops.push(document.activeElement?.textContent);
  }
  expect(stops).toEqual(['Iloilo', 'Manila', 'Cebu', 'Manila', 'Next', 'Iloilo']);
  expect(choose).not.toHaveBeenCalled();
});
