import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useContext } from 'react';
import { Text } from 'react-native';

import { TooltipViewContext, TooltipViewProvider } from './TooltipViewProvider';

type Config = { disableBackgroundExit: boolean; onClose: () => void };

function Page({ config }: { config: Config }) {
  const { show, close } = useContext(TooltipViewContext);
  const explain = () =>
    show({
      renderTooltip: () => <Text onPress={() => close()}>Okay</Text>,
      focusedComponent: () => <Text>My card</Text>,
      layout: { x: 20, y: 400, width: 320, height: 60 },
      config,
    });
  return <Text onPress={explain}>Help</Text>;
}

it.each([
  { disableBackgroundExit: false, closedByBackKey: 1 },
  { disableBackgroundExit: true, closedByBackKey: 0 },
])('closes once, from beside it only where that is allowed: %j', async ({ disableBackgroundExit, closedByBackKey }) => {
  const onClose = jest.fn();
  render(
    <TooltipViewProvider>
      <Page config={{ disableBackgroundExit, onClose }} />
    </TooltipViewProvider>,
  );
  await userEvent.click(screen.getByText('Help'));
  expect(screen.getByRole('dialog')).toHaveTextContent('My cardOkay');
  expect(screen.getByText('My card').closest('[inert]')).not.toBeNull();

  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(onClose).toHaveBeenCalledTimes(closedByBackKey);
  if (!closedByBackKey) await userEvent.click(screen.getByText('Okay'));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(onClose).toHaveBeenCalledTimes(1);
});
