import { navigateTo, openScreen } from '@test/openScreen';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ComponentProps } from 'react';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { navigationRef } from '@/core/navigation/references';

import { Text } from '../text/StyledText';
import { ModalPanel } from './ModalPanel';
import { ModalWrapper } from './ModalWrapper';

type ModalProps = ComponentProps<typeof ModalWrapper>;

let modalProps: ModalProps = {};
let isSending = false;
const Home = () => <Text>Home</Text>;
function Question() {
  usePreventLeaving(isSending);
  return (
    <ModalWrapper {...modalProps}>
      <ModalPanel>
        <Text>Sure?</Text>
      </ModalPanel>
    </ModalWrapper>
  );
}

function ask(props: ModalProps = {}, sends = false) {
  modalProps = props;
  isSending = sends;
  openScreen([
    { name: 'Home', getComponent: () => Home },
    { name: 'Question', getComponent: () => Question },
  ]);
  navigateTo('Question');
}

const pressBeside = () => userEvent.dblClick(screen.getByTestId('besideModal'));

it('a press beside the panel leaves the modal, one on the panel does not', async () => {
  ask();
  await userEvent.click(screen.getByText('Sure?'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Question');

  await pressBeside();
  await waitFor(() => expect(screen.queryByText('Sure?')).not.toBeInTheDocument());
});

it('a modal leaves in its own way, asked once only', async () => {
  const goBack = jest.fn();
  ask({ goBack });
  await pressBeside();
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(navigationRef.getCurrentRoute()?.name).toBe('Question');

  act(() => goBack.mock.lastCall?.[0]());
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
});

it.each([
  ['must be answered', { disableBackgroundExit: true }, false],
  ['is sending', {}, true],
])('a modal that %s stays', async (_, props, sends) => {
  ask(props, sends);
  await pressBeside();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Question');
});
