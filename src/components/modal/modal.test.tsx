/*
 * Tests what a press beside a modal's panel does, with real navigation between two small screens.
 * Each test passes its options through `openModal`, which stores them in a shared variable before
 * the modal's screen renders and reads them.
 */
import { navigateTo, openScreen } from '@test/openScreen';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ComponentProps } from 'react';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { navigationRef } from '@/core/navigation/references';

import { Text } from '../text/StyledText';
import { ModalPanel } from './ModalPanel';
import { ModalWrapper } from './ModalWrapper';

type TestOptions = { modalProps?: ComponentProps<typeof ModalWrapper>; isSending?: boolean };

/**
 * The navigator creates `Question` without these options, so the component reads them from here.
 * `openModal` replaces the whole object, so nothing carries over from the previous test.
 */
let testOptions: TestOptions = {};

const Home = () => <Text>Home</Text>;
function Question() {
  const { modalProps, isSending = false } = testOptions;
  usePreventLeaving(isSending);
  return (
    <ModalWrapper {...modalProps}>
      <ModalPanel>
        <Text>Sure?</Text>
      </ModalPanel>
    </ModalWrapper>
  );
}

function openModal(options: TestOptions = {}) {
  testOptions = options;
  openScreen([
    { name: 'Home', getComponent: () => Home },
    { name: 'Question', getComponent: () => Question },
  ]);
  navigateTo('Question');
}

const getCurrentScreen = () => navigationRef.getCurrentRoute()?.name;
/**
 * A double press shows that the second press has no effect of its own, in addition to testing the
 * first.
 */
const doublePressBackground = () => userEvent.dblClick(screen.getByTestId('besideModal'));

it('leaves the modal when the user presses beside the panel, but not on it', async () => {
  openModal();
  await userEvent.click(screen.getByText('Sure?'));
  expect(getCurrentScreen()).toBe('Question');

  await doublePressBackground();
  await waitFor(() => expect(screen.queryByText('Sure?')).not.toBeInTheDocument());
});

it('lets `goBack` decide when to leave the modal, and calls it only once', async () => {
  const goBack = jest.fn();
  openModal({ modalProps: { goBack } });
  await doublePressBackground();
  // The first press sets `isLeavingRef`, so the second one returns before it reaches `goBack`. The
  // mock doesn't call `leaveModal`, so the modal stays open.
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(getCurrentScreen()).toBe('Question');

  // The mock recorded the callback that it received. Calling it now navigates outside a user
  // event, so `act` is needed to apply the update before the next check.
  const leaveModal = goBack.mock.lastCall?.[0];
  act(() => leaveModal());
  expect(getCurrentScreen()).toBe('Home');
});

it.each<[string, TestOptions]>([
  ['`disableBackgroundExit` is set', { modalProps: { disableBackgroundExit: true } }],
  ['it is sending data', { isSending: true }],
])('keeps the modal open if %s', async (_title, options) => {
  // The first case leaves the background without an `onPress`. In the second case the handler
  // runs, but stops at `isLeavingPrevented`.
  openModal(options);
  await doublePressBackground();
  expect(getCurrentScreen()).toBe('Question');
});
