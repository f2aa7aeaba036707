import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { Touchable } from '@/components/buttons/Touchable';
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
