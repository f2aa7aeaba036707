import { render, screen } from '@testing-library/react-native';

import { Text } from '@/components/text/StyledText';
import { DoubleTapGuard, notifyScreenChange } from '@/platform/input/DoubleTapGuard';

let now = 0;
beforeEach(() => void jest.spyOn(performance, 'now').mockImplementation(() => now));

/** Whether the guard takes a touch for itself, as the phone asks it before anything beneath. */
function isSwallowed(later: number, pageX: number): boolean {
  now += later;
  return screen.root?.props.onStartShouldSetResponderCapture({ nativeEvent: { pageX, pageY: 30, timestamp: now } });
}

it.each([
  ['keeps a quick second tap from the screen that the first brought', true, 150, 25, true],
  ['lets quick taps on one screen count', false, 150, 25, false],
  ['keeps a slow second tap from it', true, 450, 25, true],
  ['lets a later tap through', true, 550, 25, false],
  ['lets a tap elsewhere through', true, 150, 200, false],
  ['keeps a tap that began before the new screen was drawn', true, -50, 200, true],
])('%s', async (_, changesScreen, later, pageX, expected) => {
  await render(
    <DoubleTapGuard>
      <Text>Back</Text>
    </DoubleTapGuard>,
  );
  expect(isSwallowed(5000, 20)).toBe(false);
  if (changesScreen) notifyScreenChange();

  expect(isSwallowed(later, pageX)).toBe(expected);
  expect(isSwallowed(550, pageX)).toBe(false);
});
