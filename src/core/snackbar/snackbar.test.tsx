import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { SnackbarConsumer } from './SnackbarConsumer';
import { SnackbarContextProvider } from './SnackbarContextProvider';

const { show } = SnackbarContextProvider;
const send = (options: Parameters<typeof show>[0]) => act(() => show(options));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

/** The messages on screen, by the host they stand in. */
const shown = () =>
  ['root', 'screen', 'code'].flatMap((host) => {
    const text = screen.queryByTestId(host)?.textContent;
    return text ? [`${host}: ${text}`] : [];
  });

function Phone({ hosts = ['screen', 'root'] }: { hosts?: string[] }) {
  return (
    <SnackbarContextProvider>
      {hosts.map((host) => (
        <Text key={host} testID={host}>
          <SnackbarConsumer id={host === 'code' ? host : undefined} root={host === 'root'} />
        </Text>
      ))}
    </SnackbarContextProvider>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('messages', () => {
  it('follow one another without overlapping', () => {
    render(<Phone />);
    send({ message: 'Saved' });
    wait(1000);
    expect(shown()).toEqual(['screen: Saved']);

    send({ message: 'Sent' });
    expect(shown()).toEqual([]);
    wait(1000);
    expect(shown()).toEqual(['screen: Sent']);
    wait(4000);
    expect(shown()).toEqual([]);
  });

  it.each([
    ['on a free screen', [], ['screen: Sent', '']],
    ['while another one is shown', ['Loading'], ['', 'screen: Sent', '']],
  ])('that come at once leave only the last one, %s', (_, before, after) => {
    render(<Phone />);
    for (const message of before) send({ message });
    wait(1000);
    act(() => {
      show({ message: 'Saved' });
      show({ message: 'Sent' });
    });
    const seen = Array.from({ length: 80 }, () => {
      wait(100);
      return shown().join();
    });
    expect(seen.filter((text, index) => text !== seen[index - 1])).toEqual(after);
  });

  it('with the same identity take each other’s place at once, for the full time', () => {
    render(<Phone />);
    send({ message: '1 file sent', instanceID: 'upload' });
    wait(2500);
    send({ message: '2 files sent', instanceID: 'upload' });
    expect(shown()).toEqual(['screen: 2 files sent']);
    wait(2500);
    expect(shown()).toEqual(['screen: 2 files sent']);
    wait(1500);
    expect(shown()).toEqual([]);
  });

  it.each([
    ['still showing, for the rest of its time', 2000, ['root: Order placed']],
    ['gone, never again', 3600, []],
  ])('go on at the root when their screen closes, if they ask for it: %s', (_, time, after) => {
    const { rerender } = render(<Phone />);
    send({ message: 'Order placed', fallbackToRoot: true });
    wait(time);
    rerender(<Phone hosts={['root']} />);
    wait(500);
    expect(shown()).toEqual(after);
    wait(1500);
    expect(shown()).toEqual([]);
  });

  it('for a control that is not there show on the screen, and move to the control when it opens', () => {
    const { rerender } = render(<Phone />);
    send({ message: 'Wrong code', target: 'code', fallbackToGeneric: true });
    expect(shown()).toEqual(['screen: Wrong code']);
    rerender(<Phone hosts={['screen', 'root', 'code']} />);
    wait(500);
    expect(shown()).toEqual(['code: Wrong code']);
  });

  it('reach the main app again after another provider has closed', () => {
    render(<Phone />);
    render(<SnackbarContextProvider />).unmount();
    send({ message: 'Saved' });
    expect(shown()).toEqual(['screen: Saved']);
  });
});
