import { control } from '@test/control';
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

const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => userEvent.click(button(name));

describe('a button', () => {
  it('answers a press and counts it under its name', async () => {
    const onPress = jest.fn();
    render(<Button title="Book" xClass="btn004Blue" analyticsID="Home_Book" onPress={onPress} />);
    await press('Book');

    expect(onPress).toHaveBeenCalledWith();
    await waitFor(async () =>
      expect(await control.get('/insight')).toMatchObject([{ name: 'Click', parameters: { origin: 'Home_Book' } }]),
    );
  });

  it('takes its look from its classes, and names that no class has change nothing', () => {
    render(<Button title="Book" xClass={['btn004Blue', 'unknown', '', 'disabled']} />);
    expect(button('Book')).toHaveStyle({ minHeight: '36px', backgroundColor: '#1C9EF9', opacity: 0.5 });
    expect(screen.getByText('Book').style).toMatchObject({ textTransform: 'uppercase', fontSize: '13px' });
  });

  it('is busy while loading: it keeps its name, shows a spinner and takes no press', async () => {
    const onPress = jest.fn();
    render(<Button title="Book" xClass="btn004CrimsonOutline" isLoading onPress={onPress} />);
    await press('Book');

    expect(button('Book')).toHaveAttribute('aria-busy', 'true');
    expect(screen.getByRole('progressbar').innerHTML).toContain(Theme.Colors.brand.crimson);
    expect(screen.getByText('Book')).not.toBeVisible();
    expect(onPress).not.toHaveBeenCalled();
  });

  it('that works once takes another press only when it is told so', async () => {
    const onPress = jest.fn();
    const ref = createRef<TouchablePanelRef>();
    render(<Button ref={ref} title="Pay" onlyOnce onPress={onPress} />);
    await userEvent.dblClick(button('Pay'));
    expect(onPress).toHaveBeenCalledTimes(1);

    ref.current?.resetPressedState();
    await press('Pay');
    expect(onPress).toHaveBeenCalledTimes(2);
  });

  it('in a pressable card takes its own press alone', async () => {
    const open = jest.fn();
    const call = jest.fn();
    render(
      <ShadowPanel onPress={open}>
        <Text>Dr. Reyes</Text>
        <Button title="Call" onPress={call} />
      </ShadowPanel>,
    );
    await press('Call');
    expect([call.mock.calls.length, open.mock.calls.length]).toEqual([1, 0]);

    await userEvent.click(screen.getByText('Dr. Reyes'));
    expect(open).toHaveBeenCalledTimes(1);
  });
});

it('a panel in plain mode draws its children alone and can hand the press on', async () => {
  const onPress = jest.fn();
  render(
    <TouchablePanel plainMode title="Unseen" style={{ width: 12 }} onPressAcceptArgs onPress={onPress}>
      <Text>Row</Text>
    </TouchablePanel>,
  );
  await press('Row');
  expect(screen.queryByText('Unseen')).not.toBeInTheDocument();
  expect(button('Row')).toHaveStyle({ width: '12px' });
  expect(onPress).toHaveBeenCalledWith(expect.objectContaining({ type: 'click' }));
});

describe('the bottom button', () => {
  it.each([
    ['disabled', { primaryDisabled: true }, 0],
    ['disabled by its look alone', { primaryDisabled: true, enableFauxDisabled: true }, 1],
    [
      'disabled by its look alone, and loading',
      { primaryDisabled: true, enableFauxDisabled: true, isPrimaryLoading: true },
      0,
    ],
    ['enabled', { primaryClass: 'btn001' }, 1],
  ])('when %s', async (_, props, presses) => {
    const next = jest.fn();
    render(<BottomButton secondaryTitle="Back" primaryTitle="Next" onPressPrimary={next} {...props} />);
    await userEvent.setup({ pointerEventsCheck: 0 }).click(button('Next'));
    expect(next).toHaveBeenCalledTimes(presses);
    expect(button('Back')).toBeEnabled();
  });
});

it('a panel, unlike a button, keeps showing its label while it loads', () => {
  render(<Panel isLoading title="Clinic" />);
  expect(screen.getByText('Clinic')).toBeVisible();
});
