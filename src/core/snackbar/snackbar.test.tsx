/*
 * Tests the provider, its manager and the consumers together, through the text that ends up on the
 * screen. Each test renders `App`, shows messages through the static `show` function and moves a
 * fake clock forward. Rerendering `App` with other consumers stands for screens that open and
 * close.
 */
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { SnackbarConsumer } from './SnackbarConsumer';
import { SnackbarContextProvider } from './SnackbarContextProvider';

const { show } = SnackbarContextProvider;
/**
 * `act` applies the React updates before the next expectation reads the screen.
 */
const showMessage = (options: Parameters<typeof show>[0]) => act(() => show(options));
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

/** Returns the visible messages, each with the name of its consumer. */
const getMessages = () =>
  ['root', 'screen', 'code'].flatMap((consumer) => {
    // A consumer that isn't mounted gives undefined and one without a message gives an empty text;
    // both are left out.
    const text = screen.queryByTestId(consumer)?.textContent;
    return text ? [`${consumer}: ${text}`] : [];
  });

function App({ consumers = ['screen', 'root'] }: { consumers?: string[] }) {
  return (
    <SnackbarContextProvider>
      {consumers.map((consumer) => (
        <Text key={consumer} testID={consumer}>
          <SnackbarConsumer id={consumer === 'code' ? consumer : undefined} root={consumer === 'root'} />
        </Text>
      ))}
    </SnackbarContextProvider>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('messages', () => {
  it('appear one after the other', () => {
    render(<App />);
    showMessage({ message: 'Saved' });
    advanceTime(1000);
    expect(getMessages()).toEqual(['screen: Saved']);

    showMessage({ message: 'Sent' });
    // "Sent" is still waiting here, until the pause of 1000 ms after "Saved" has passed.
    expect(getMessages()).toEqual([]);
    advanceTime(1000);
    expect(getMessages()).toEqual(['screen: Sent']);
    advanceTime(4000);
    expect(getMessages()).toEqual([]);
  });

  it.each([
    ['if none is visible', [], ['screen: Sent', '']],
    ['while another one is visible', ['Loading'], ['', 'screen: Sent', '']],
  ])('that come at the same time are dropped except for the last one, %s', (_, previousMessages, expectedMessages) => {
    render(<App />);
    for (const message of previousMessages) showMessage({ message });
    advanceTime(1000);
    // Both calls share one `act`, so nothing renders in between. The second message replaces the
    // first, either in the state or, behind "Loading", among the waiting messages.
    act(() => {
      show({ message: 'Saved' });
      show({ message: 'Sent' });
    });
    const observedMessages = Array.from({ length: 80 }, () => {
      advanceTime(100);
      return getMessages().join();
    });
    // Keeps the samples that differ from the one before. The first is compared with undefined and
    // therefore stays.
    const changes = observedMessages.filter((messages, index) => messages !== observedMessages[index - 1]);
    expect(changes).toEqual(expectedMessages);
  });

  it('with the same `instanceID` replace each other immediately, and stay for the full time', () => {
    render(<App />);
    showMessage({ message: '1 file sent', instanceID: 'upload' });
    advanceTime(2500);
    showMessage({ message: '2 files sent', instanceID: 'upload' });
    expect(getMessages()).toEqual(['screen: 2 files sent']);
    // Now 5000 ms after the first message, which alone would have gone after about 3000, so the
    // update must have restarted the time.
    advanceTime(2500);
    expect(getMessages()).toEqual(['screen: 2 files sent']);
    advanceTime(1500);
    expect(getMessages()).toEqual([]);
  });

  it.each([
    ['a visible message, for its remaining time', 2000, ['root: Order placed']],
    ['no message that has disappeared', 3600, []],
  ])('with `fallbackToRoot` move to the root consumer when their screen closes: %s', (_, time, expectedMessages) => {
    const { rerender } = render(<App />);
    showMessage({ message: 'Order placed', fallbackToRoot: true });
    advanceTime(time);
    rerender(<App consumers={['root']} />);
    advanceTime(500);
    expect(getMessages()).toEqual(expectedMessages);
    // At 2000 ms, about 1000 of the 3000 were left. The message is still there 500 ms after the
    // move and gone 1500 later, which a restarted time of 3000 would not allow.
    advanceTime(1500);
    expect(getMessages()).toEqual([]);
  });

  it('with `fallbackToGeneric` appear on the screen, and move to their target when it opens', () => {
    const { rerender } = render(<App />);
    showMessage({ message: 'Wrong code', target: 'code', fallbackToGeneric: true });
    expect(getMessages()).toEqual(['screen: Wrong code']);
    rerender(<App consumers={['screen', 'root', 'code']} />);
    advanceTime(500);
    expect(getMessages()).toEqual(['code: Wrong code']);
  });

  it('appear in the remaining provider after a newer one has been unmounted', () => {
    render(<App />);
    // The second provider was the newest while mounted, so `show` must find the first one again.
    render(<SnackbarContextProvider />).unmount();
    showMessage({ message: 'Saved' });
    expect(getMessages()).toEqual(['screen: Saved']);
  });
});
