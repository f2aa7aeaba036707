import { getSampleOrder } from '@test/labOrders';
import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { Account } from '@/modules/accounts/slice';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders } from '@/modules/orders/service';

import { channelIDCreator } from '../../channels';
import { ScreenNames } from '../../routeNames';
import { updateOrAddMessage } from '../../updateOrAddMessage';

async function openChat(ordertype = 'medicine', status?: number) {
  const account = await signIn();
  const { orderid } = await getSampleOrder(account, ordertype, status);
  openRoute(ScreenNames.OrderChatScreen, { orderid });
  await screen.findByText('View Order Details');
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(account.accountid));
  const messagesPath = `/orders/${orderid}/messages`;
  const expectSentMessage = (message: object) =>
    waitFor(async () => {
      const [newestMessage] = await sandbox.get<object[]>(messagesPath);
      expect(newestMessage).toMatchObject({ from: '1', ...message });
    });
  return { orderid, messagesPath, expectSentMessage };
}

const expectShownText = (text: string) => waitFor(() => expect(screen.getByRole('log').textContent).toContain(text));

it('only sends the confirmation of a location if the request succeeds and the order isn’t delivered yet', async () => {
  const { orderid, messagesPath, expectSentMessage } = await openChat();
  await sandbox.post(`${messagesPath}/maplink`);
  await sandbox.addFault({ path: `/api/medicine/account/orders/${orderid}/confirmlocation`, status: 500, times: 1 });
  await press('Confirm Map Link');
  await screen.findByText('An error occurred when confirming the map link');
  expect(screen.queryByText(/has confirmed/)).toBeNull();
  await press('Confirm Map Link');
  await expectSentMessage({ type: 'msg', msg: 'Liza has confirmed the map link.' });

  await sandbox.post(`/orders/${orderid}/status`, { status: 6 });
  await screen.findByText(/You can no longer send messages/);
  expect(screen.queryByLabelText('Message')).toBeNull();
  await press('Confirm Map Link');
  await waitFor(async () =>
    expect(await sandbox.getRequests(`/api/medicine/account/orders/${orderid}/confirm`)).toHaveLength(3),
  );
  await press('Rate My Order');
  await waitForRoute('Pharmacy/OrderScreen', { orderid });
  expect(screen.getAllByText(/has confirmed/)).toHaveLength(1);
});

it('sends an answer once if its button is pressed twice', async () => {
  const { orderid, messagesPath } = await openChat();
  const message = { id: 1, type: 'orderunavailableitems', from: '0', msg: { unavailableItems: ['Alpha'] } };
  act(() => updateOrAddMessage(message, channelIDCreator.order('', orderid)));
  const answerButton = await screen.findByRole('button', { name: 'Remove these items' });
  fireEvent.click(answerButton);
  fireEvent.click(answerButton);
  await waitFor(() => expect(answerButton).toBeEnabled());
  const sentMessages = await sandbox.get<{ msg: string }[]>(messagesPath);
  expect(sentMessages.filter(({ msg }) => msg === 'Remove these items')).toHaveLength(1);
});

it('sends a file with its text', async () => {
  const { expectSentMessage } = await openChat();
  const mediaPayload = { uri: 'data:application/pdf;base64,JVBERg==', name: 'paid.pdf', type: 'application/pdf' };
  act(() =>
    navigationRef.setParams({ ChatToolbar: { __selectorSource: 'Flow__Selectors/MediaChooser', mediaPayload } }),
  );
  fireEvent.change(screen.getByLabelText('Message'), { target: { value: 'My receipt' } });
  await press('Send');
  await expectSentMessage({ type: 'file', filename: 'paid.pdf', mimetype: 'application/pdf', msg: 'My receipt' });
  expect(screen.getAllByText('My receipt')).toHaveLength(1);
});

it('fetches a picture once', async () => {
  const { orderid } = await openChat();
  const path = `/api/messages/ordermessages/${orderid}/file/leaflet.png`;
  await sandbox.addFault({ path, status: 200, body: { url: 'https://files.example/leaflet.png' }, times: 2 });
  const message = { id: 1, type: 'file', from: '0', uploadid: 'leaflet.png', orderid };
  act(() => updateOrAddMessage(message, channelIDCreator.order('', orderid)));
  await waitFor(() => expect(document.querySelector('img[src*=leaflet]')).not.toBeNull());
  expect(await sandbox.getRequests(path)).toHaveLength(1);
  await sandbox.delete('/faults');
});

it('shows each type of message, and skips messages with invalid content', async () => {
  const { orderid } = await openChat();
  const orderitems = [
    { brandname: 'Alpha', genericname: 'alfa', quantity: 2, unitPrice: 100 },
    { productName: 'None', quantity: 0, unitPrice: 5 },
  ];
  const messages: [type: string, content: unknown, expectedText: string][] = [
    ['ordersendcontactdetails', undefined, ''],
    ['bookingformdetails', {}, 'Unable to show this message'],
    [
      'ordersummary',
      { orderitems, salesdiscount: 50, deliveryfee: 79, totalamountafterdiscount: 229 },
      'for:- Alpha (alfa) #2₱200.00Subtotal₱200.00Sales Disc.- ₱50.00Service Fees₱79.00TOTAL₱229.00',
    ],
    [
      'ordersummary',
      { orderitems: [...orderitems, { productName: 'Beta', quantity: 1 }], totalamountafterdiscount: 260 },
      '₱200.00- Beta #1₱--Subtotal₱--TOTAL₱260.00',
    ],
    ['orderstatus', undefined, 'Unable to show status.'],
    ['orderstatus', { orderstatus: -7, reason: 'None left' }, 'Reason: None leftReorderReport Issue'],
    ['orderstatus', { orderstatus: 5, paymenttype: 'cod', paymentstatus: 'unpaid', deliverylink: 'x' }, 'of ₱--.'],
    ['paymentdetails', { paymenttype: 'gcash', partnercode: 'ssd' }, 'Review BillPAY FOR ORDER'],
    ['paymentdetails', { paymenttype: 'paymaya' }, 'Review BillSend Proof of Payment'],
    ['orderunavailableitems', { unavailableItems: ['Alpha', ' '] }, 'to do?• AlphaRemove these items'],
    [
      'ordersendpatientdetails',
      { patients: [null, { firstname: 'Ana', gender: 2, orderData: [{ name: 'TSH' }] }] },
      'Ana\n- TSH',
    ],
  ];
  for (const [id, [type, content, expectedText]] of messages.entries()) {
    const message = { id, type, from: '0', msg: JSON.stringify(content) ?? '{', date: '2099-01-01T00:00:00Z' };
    act(() => updateOrAddMessage(message, channelIDCreator.order('', orderid)));
    await expectShownText(expectedText);
  }
  // Screen readers don't announce the data of a card.
  screen.getByText(/: New message$/);
  expect(screen.queryByText(/Booking details have been updated/)).toBeNull();
});

it.each([
  ['homeservicelabs', -2, false],
  ['homeservicelabs', 6, true],
  ['medicine', -6, true],
])('in the chat of a %s order with the status %i, the patient can write: %s', async (ordertype, status, canWrite) => {
  await openChat(ordertype, status);
  expect([!!screen.queryByLabelText('Message'), screen.queryByText(/can no longer send/)]).toEqual([canWrite, null]);
});

it('doesn’t show a greeting in an older chat that could not be loaded', async () => {
  const account = await signIn();
  const { orderid } = await getSampleOrder(account, 'medicine');
  await sandbox.post(`/orders/${orderid}/messages/maplink`);
  await sandbox.addFault({ path: `/api/messages/ordermessages/${orderid}`, status: 500 });
  openRoute(ScreenNames.OrderChatScreen, { orderid });
  await screen.findByText('The messages could not be loaded.');
  expect(screen.queryByText(/received your/)).toBeNull();
  await goTo('Modal__ChatOptions');
  act(() => navigationRef.goBack());
  await screen.findByText('Confirm Map Link');
});

it('counts a pharmacist’s new message as unread until the chat shows it', async () => {
  const { orderid } = await getSampleOrder(await signIn(), 'medicine');
  const getUnreadCount = () => store.getState().Unread.unreadCount[channelIDCreator.order('', orderid)];
  await getAccountOrders();
  await sandbox.post(`/orders/${orderid}/messages`, { text: 'Is the generic fine?' });
  await getAccountOrders();
  expect(getUnreadCount()).toBe(1);

  await sandbox.addFault({ path: `/api/messages/ordermessages/${orderid}`, status: 500 });
  openRoute(ScreenNames.OrderChatScreen, { orderid });
  await screen.findByText('The messages could not be loaded.');
  expect(getUnreadCount()).toBe(1);
  await screen.findByText('Is the generic fine?');
  await waitFor(() => expect(getUnreadCount()).toBe(0));
  await act(() => getAccountOrders());
  expect(getUnreadCount()).toBe(0);
});

it('keeps the typed text when the account’s patient records are loaded', async () => {
  const account = await signIn();
  const selectedToken = account.records.own.token;
  const { orderid } = await getSampleOrder(account, 'medicine');
  const path = `/api/messages/ordermessages/${orderid}`;
  await sandbox.addFault({ path, status: 200, body: [], delay: 200, times: 99 });
  openRoute(ScreenNames.OrderChatScreen, { orderid, selectedToken });
  await screen.findByLabelText('Message');
  act(() => void store.dispatch(Account.removeToken(selectedToken)));
  const textField = await screen.findByLabelText('Message');
  fireEvent.change(textField, { target: { value: 'Is it ready?' } });
  await sandbox.delete('/calls');
  await act(() => FetchAccountDetails());
  await waitFor(async () => expect(await sandbox.getRequests(path)).toHaveLength(1));
  expect(textField).toBeInTheDocument();
  expect(textField).toHaveValue('Is it ready?');
  await sandbox.delete('/faults');
});

it('opens the order’s details instead if the partner has no chat', async () => {
  const orders = await sandbox.get<OrderRecord[]>(`/accounts/${(await signIn()).accountid}/orders`);
  const { orderid } = orders.find(({ partnercode }) => partnercode === 'devudor') ?? {};
  openRoute(ScreenNames.OrderChatScreen, { orderid });
  await waitForRoute('Pharmacy/OrderScreen', { orderid });
  act(() => navigationRef.goBack());
  await waitForRoute('Start');
});

it('says that a new order was sent if it could not be loaded, and offers to try again', async () => {
  const { orderid } = await getSampleOrder(await signIn(), 'medicine');
  await sandbox.addFault({ path: `/api/medicine/account/orders/${orderid}`, status: 'drop' });
  openRoute(ScreenNames.OrderChatScreen, { orderid, __fromSuccessfulOrder: true });
  await screen.findByText(/^Your order was sent/);
  await press('Try again');
  await screen.findByLabelText('Message');
});

it.each([{}, { orderid: 'unknown' }])('shows an error for the parameters %j', async (params) => {
  await signIn();
  openRoute(ScreenNames.OrderChatScreen, params);
  await screen.findByText('An error has occurred');
});
