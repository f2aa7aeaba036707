/*
 * Renders buttons, panels and the bottom button into a DOM and checks what a user notices: handler
 * calls, styles, loading states and labels. Buttons are found by role and name, so a test also
 * fails if a button loses either. Each test creates its own mock handlers, so call counts start at
 * zero.
 */
import { sandbox } from '@test/sandbox';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { createRef } from 'react';

import { BottomButton } from '../bottom/BottomButton';
import { ShadowPanel } from '../shadow/ShadowPanel';
import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';
import { Button } from './Button';
import { Panel } from './Panel';
import { TouchablePanel } from './TouchablePanel';
import type { TouchablePanelRef } from './usePress';

/**
 * Throws unless exactly one button has this name, so names must be unique within a rendered tree.
 */
const getButton = (name: string) => screen.getByRole('button', { name });
const pressButton = (name: string) => userEvent.click(getButton(name));

describe('a button', () => {
  it('calls its handler and logs the press in analytics', async () => {
    const onPress = jest.fn();
    render(<Button title="Book" xClass="btn004Blue" analyticsID="Home_Book" onPress={onPress} />);
    await pressButton('Book');

    // Without arguments, this expects a call without the press event, which `usePress` passes only
    // with `onPressAcceptArgs`.
    expect(onPress).toHaveBeenCalledWith();
    // The event arrives after the press, so the check is repeated until it passes. The array must
    // match in length, so a second logged event would fail the test.
    await waitFor(async () =>
      expect(await sandbox.get('/insight')).toMatchObject([{ name: 'Click', parameters: { origin: 'Home_Book' } }]),
    );
  });

  it('gets its style from its classes and ignores unknown classes', () => {
    render(<Button title="Book" xClass={['btn004Blue', 'unknown', '', 'disabled']} />);
    // The height of 36 replaces the default minimum of 30, and the opacity comes from the class
    // `disabled`, so the names around the unknown and the empty one still count.
    expect(getButton('Book')).toHaveStyle({ minHeight: '36px', backgroundColor: '#1C9EF9', opacity: 0.5 });
    expect(screen.getByText('Book').style).toMatchObject({ textTransform: 'uppercase', fontSize: '13px' });
  });

  it('shows a spinner and ignores presses while loading', async () => {
    const onPress = jest.fn();
    render(<Button title="Book" xClass="btn004CrimsonOutline" isLoading onPress={onPress} />);
    await pressButton('Book');

    expect(getButton('Book')).toHaveAttribute('aria-busy', 'true');
    expect(screen.getByRole('progressbar').innerHTML).toContain(Theme.Colors.brand.crimson);
    // The label stays in the document, where `getByText` finds it, but must be hidden behind the
    // spinner.
    expect(screen.getByText('Book')).not.toBeVisible();
    expect(onPress).not.toHaveBeenCalled();
  });

  it('with `onlyOnce` ignores further presses until it is reset', async () => {
    const onPress = jest.fn();
    const ref = createRef<TouchablePanelRef>();
    render(<Button ref={ref} title="Pay" onlyOnce onPress={onPress} />);
    // A double click sends two presses, and the second finds `wasPressedRef` already set.
    await userEvent.dblClick(getButton('Pay'));
    expect(onPress).toHaveBeenCalledTimes(1);

    // If the button didn't connect the ref, `?.` would skip the reset and the count below would
    // stay at 1.
    ref.current?.resetPressedState();
    await pressButton('Pay');
    expect(onPress).toHaveBeenCalledTimes(2);
  });

  it('inside a pressable card doesn’t press the card', async () => {
    const openProfile = jest.fn();
    const callDoctor = jest.fn();
    render(
      <ShadowPanel onPress={openProfile}>
        <Text>Dr. Reyes</Text>
        <Button title="Call" onPress={callDoctor} />
      </ShadowPanel>,
    );
    await pressButton('Call');
    expect(callDoctor).toHaveBeenCalledTimes(1);
    expect(openProfile).not.toHaveBeenCalled();

    // Shows that the card itself reacts to presses. Otherwise the check above would also pass for
    // a card that can't be pressed at all.
    await userEvent.click(screen.getByText('Dr. Reyes'));
    expect(openProfile).toHaveBeenCalledTimes(1);
  });
});

it('a panel in plain mode renders only its children and can pass on the press event', async () => {
  const onPress = jest.fn();
  render(
    <TouchablePanel plainMode title="Ignored title" style={{ width: 12 }} onPressAcceptArgs onPress={onPress}>
      <Text>Row</Text>
    </TouchablePanel>,
  );
  await pressButton('Row');
  expect(screen.queryByText('Ignored title')).not.toBeInTheDocument();
  expect(getButton('Row')).toHaveStyle({ width: '12px' });
  // `onPressAcceptArgs` makes `usePress` hand over the event, which is a DOM click here.
  expect(onPress).toHaveBeenCalledWith(expect.objectContaining({ type: 'click' }));
});

describe('the primary bottom button', () => {
  // Each row holds the test's title, the extra props and the expected number of presses. The third
  // row shows that loading blocks presses even where the faux disabled state allows them.
  it.each([
    ['ignores presses when disabled', { primaryDisabled: true }, 0],
    ['can be pressed when it only looks disabled', { primaryDisabled: true, enableFauxDisabled: true }, 1],
    [
      'ignores presses when it only looks disabled but is loading',
      { primaryDisabled: true, enableFauxDisabled: true, isPrimaryLoading: true },
      0,
    ],
    ['can be pressed when enabled', { primaryClass: 'btn001' }, 1],
  ])('%s', async (_title, props, expectedPresses) => {
    const handlePress = jest.fn();
    render(<BottomButton secondaryTitle="Back" primaryTitle="Next" onPressPrimary={handlePress} {...props} />);
    // Turns off the check with which user-event throws on elements that have `pointer-events:
    // none`, so that a disabled button gives a count of 0 instead of an error.
    await userEvent.setup({ pointerEventsCheck: 0 }).click(getButton('Next'));
    expect(handlePress).toHaveBeenCalledTimes(expectedPresses);
    expect(getButton('Back')).toBeEnabled();
  });
});

it('a panel, unlike a button, keeps its label visible while loading', () => {
  render(<Panel isLoading title="Clinic" />);
  expect(screen.getByText('Clinic')).toBeVisible();
});
