import { render, screen } from '@testing-library/react-native';

import { Text } from '@/components/text/StyledText';
import { DoubleTapGuard, ignorePressesForPreviousScreen } from '@/platform/input/DoubleTapGuard';

let currentTime = 0;
beforeEach(() => void jest.spyOn(performance, 'now').mockImplementation(() => currentTime));

/** Returns whether `DoubleTapGuard` ignores the tap. */
function tap({ delay, pageX }: { delay: number; pageX: number }): boolean {
  currentTime += delay;
  const touch = { pageX, pageY: 30, timestamp: currentTime };
  return screen.root?.props.onStartShouldSetResponderCapture({ nativeEvent: touch });
}

it.each([
  { title: 'ignores the second half of a double tap that has opened a new screen', delay: 150, isIgnored: true },
  { title: 'accepts fast taps on the same screen', hasNewScreen: false, delay: 150, isIgnored: false },
  { title: 'ignores a slow double tap on a new screen', delay: 450, isIgnored: true },
  { title: 'accepts a later tap on a new screen', delay: 550, isIgnored: false },
  { title: 'accepts a fast tap at another place of a new screen', delay: 150, pageX: 200, isIgnored: false },
  { title: 'ignores a tap that began before the new screen was visible', delay: -50, pageX: 200, isIgnored: true },
])('$title', async ({ hasNewScreen = true, delay, pageX = 25, isIgnored }) => {
  await render(
    <DoubleTapGuard>
      <Text>Back</Text>
    </DoubleTapGuard>,
  );
  expect(tap({ delay: 5000, pageX: 20 })).toBe(false);
  if (hasNewScreen) ignorePressesForPreviousScreen();

  expect(tap({ delay, pageX })).toBe(isIgnored);
  expect(tap({ delay: 550, pageX })).toBe(false);
});
