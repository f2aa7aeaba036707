/*
 * Tests `PlainScreen` inside real navigation between two screens that differ in their props.
 * `Orders` leaves `ready` out, while `Order` controls `ready` and `showLoading` with its own
 * buttons. The tests press these buttons and then check what is visible or which routes are open.
 */
import { useNavigation } from '@react-navigation/native';
import { getOpenRouteNames, navigateTo, openScreen } from '@test/openScreen';
import { setSocketStatus } from '@test/setSocketStatus';
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { Button, Text } from 'react-native';

import { useBackKey } from '../hooks/useBackKey';
import { SnackbarContextProvider } from '../snackbar/SnackbarContextProvider';
import { PlainScreen } from './PlainScreen';

function Orders() {
  const navigation = useNavigation<{ navigate: (name: string) => void }>();
  return (
    <PlainScreen title="Orders" tailType={['settings', 'help']} lastComponent={<Text>Total</Text>}>
      <Button title="Open order" onPress={() => navigation.navigate('Order')} />
    </PlainScreen>
  );
}

function Order() {
  const [isReady, setReady] = useState(false);
  const [isSending, setSending] = useState(false);
  // Although this handler returns false, Escape goes back from this screen once sending has ended.
  useBackKey(() => false);
  return (
    <PlainScreen
      title="Order 12"
      headType="close"
      ready={isReady}
      showLoading={isSending}
      lastComponent={<Button title="Pay" onPress={() => setSending(!isSending)} />}
      tail={<Button title="Load" onPress={() => setReady(true)} />}
    >
      <Text>2 boxes of paracetamol</Text>
    </PlainScreen>
  );
}

const routes = [
  { name: 'Orders', getComponent: () => Orders },
  { name: 'Order', getComponent: () => Order },
  {
    name: 'FormScreen',
    // Prints its params, so that a test can see what an icon has passed to the route.
    getComponent:
      () =>
      ({ route }: { route: { params: object } }) => <Text>{JSON.stringify(route.params)}</Text>,
  },
];

// The first test installs fake timers. If they stayed, the later tests would wait for timers that
// nobody advances.
afterEach(() => void jest.useRealTimers());

describe('PlainScreen', () => {
  it('shows a spinner until the screen is ready', async () => {
    jest.useFakeTimers();
    const advanceTime = (milliseconds: number) => act(() => void jest.advanceTimersByTime(milliseconds));
    openScreen(routes);
    expect(screen.getByRole('progressbar')).toBeVisible();
    // `Orders` has no `ready` prop, so it becomes ready by itself after a short time.
    advanceTime(200);
    // `fireEvent` works without timers. `userEvent` waits between its steps by default, which
    // would hang with fake timers.
    fireEvent.click(screen.getByText('Open order'));

    // The second screen has a `ready` prop, so it does not become ready after some time.
    advanceTime(10_000);
    expect(screen.queryByText('2 boxes of paracetamol')).not.toBeInTheDocument();
    fireEvent.click(screen.getByText('Load'));
    expect(screen.getByText('2 boxes of paracetamol')).toBeVisible();
    expect(screen.queryByRole('progressbar')).not.toBeInTheDocument();
  });

  it('has a button that goes back, and icons that open their routes', async () => {
    openScreen(routes);
    await userEvent.click(await screen.findByText('Open order'));
    await userEvent.click(screen.getByRole('button', { name: 'Close' }));
    expect(screen.queryByText('Order 12')).not.toBeInTheDocument();

    await userEvent.click(screen.getByRole('button', { name: 'Help' }));
    expect(screen.getByText('{"formType":"HelpCenter"}')).toBeVisible();
  });

  it('can’t be left while it is sending, even after another screen has covered it', async () => {
    openScreen(routes);
    await userEvent.click(await screen.findByText('Open order'));
    await userEvent.click(screen.getByText('Pay'));
    // The content stays mounted while sending, but is inert. The test DOM doesn't enforce `inert`,
    // so the clicks below still reach the buttons, and the screen itself has to refuse to close.
    expect(screen.getByText('Pay').closest('[inert]')).not.toBeNull();
    expect(await screen.findByText('Loading')).toBeVisible();
    const tryToLeave = async () => {
      await userEvent.click(screen.getByRole('button', { name: 'Close' }));
      await userEvent.keyboard('{Escape}');
    };
    await tryToLeave();
    navigateTo('FormScreen');
    // Closes `FormScreen`, which isn't sending. After that, `Order` has the focus again and must
    // still block both ways out.
    await userEvent.keyboard('{Escape}');
    await tryToLeave();
    expect(getOpenRouteNames()).toEqual(['Orders', 'Order']);

    // The second press of `Pay` sets `isSending` back to false, so the next Escape leaves the
    // screen.
    await userEvent.click(screen.getByText('Pay'));
    await userEvent.keyboard('{Escape}');
    expect(getOpenRouteNames()).toEqual(['Orders']);
  });

  it('shows messages above the bottom area of the focused screen', async () => {
    const showMessage = (message: string) => act(() => SnackbarContextProvider.show({ message }));
    openScreen(routes);
    await userEvent.click(await screen.findByText('Open order'));
    showMessage('Order placed');
    // The text of adjacent elements is joined without a space, so 'Order placedPay' proves that
    // the message comes directly before the bottom area of `Order`. After going back, the same
    // check with 'Total' shows that messages have moved to `Orders`.
    expect(document.body).toHaveTextContent('Order placedPay');

    await userEvent.click(screen.getByRole('button', { name: 'Close' }));
    showMessage('Order removed');
    expect(document.body).toHaveTextContent('Order removedTotal');
  });

  it('shows a message while the connection is lost', () => {
    openScreen(routes);
    // While connected, the line isn't rendered at all, so the missing role is enough to prove that
    // it is hidden.
    expect(screen.queryByRole('status')).not.toBeInTheDocument();
    setSocketStatus('reconnecting');
    expect(screen.getByRole('status')).toHaveTextContent('NO CONNECTION');
    setSocketStatus('connected');
    expect(screen.queryByRole('status')).not.toBeInTheDocument();
  });
});
