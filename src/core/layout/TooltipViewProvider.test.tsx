import { fireEvent, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useContext } from 'react';
import { Text } from 'react-native';

import { TooltipViewContext, TooltipViewProvider } from './TooltipViewProvider';

type Config = { disableBackgroundExit: boolean; onClose: () => void };

function Page({ config }: { config: Config }) {
  const { show, close } = useContext(TooltipViewContext);
  const showTooltip = () =>
    show({
      renderTooltip: () => <Text onPress={() => close()}>Okay</Text>,
      focusedComponent: () => <Text>My card</Text>,
      layout: { x: 20, y: 400, width: 320, height: 60 },
      config,
    });
  return <Text onPress={showTooltip}>Help</Text>;
}

it.each([
  { disableBackgroundExit: false, closeCountAfterBackKey: 1 },
  { disableBackgroundExit: true, closeCountAfterBackKey: 0 },
])(
  'calls `onClose` once, and closes by the back key only if that is allowed: %j',
  async ({ disableBackgroundExit, closeCountAfterBackKey }) => {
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
    expect(onClose).toHaveBeenCalledTimes(closeCountAfterBackKey);
    if (!closeCountAfterBackKey) await userEvent.click(screen.getByText('Okay'));
    expect(screen.queryByRole('dialog')).toBeNull();
    expect(onClose).toHaveBeenCalledTimes(1);
  },
);
