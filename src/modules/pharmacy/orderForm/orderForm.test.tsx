import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';
import type { FormItems } from '@/modules/forms/types';
import { OrdersService } from '@/modules/orders/OrdersService';

import { createOrderPayload } from './payload';

const makati = { name: 'City Of Makati', region: 'National Capital Region (NCR)' };
const pin = { address: 'Ayala Avenue', city: 'Makati', coordinates: { latitude: 14.55, longitude: 121.02 } };
const orders = '/api/medicine/account/orders';

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
});

function open(params: object, draft: object = {}) {
  const MedicineOrders = { __version: 2, street: '1 Ayala Avenue', city: makati, googlemaplink: pin, ...draft };
  store.dispatch(Form.updateLastForm({ MedicineOrders }));
  openRoute('FormScreen', { formType: 'MedicineOrders', ...params });
}

const oneItem = { item: ' Paracetamol ', quantity: '10 tablets' };
const sent = async (kind: string) => ({ ...(await control.post<object>(`/records/${token}/files`, { kind })), token });

async function toDeliveryDetails() {
  await press('Continue');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  await screen.findByPlaceholderText('Delivery Address');
}

async function placedOrder() {
  await waitForRoute('Pharmacy/OrderScreen', { __fromSuccessfulOrder: true });
  const { orderid } = { ...navigationRef.getCurrentRoute()?.params } as { orderid: string };
  return act(() => OrdersService.getSpecificOrder(orderid));
}

it('keeps everything after a refused order, and sends it at the next try', async () => {
  open({ ...oneItem, prescriptionDetails: await sent('prescription') });
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Get all listed items' }));
  await userEvent.type(screen.getByPlaceholderText(/^Enter which items/), 'Losartan ');
  await toDeliveryDetails();
  await control.fault({ path: orders, method: 'POST', status: 500 });
  await press('Finish Order');
  await screen.findByText('Unable to submit form. Please try again later.');
  await press('Finish Order');
  expect(await placedOrder()).toMatchObject({
    token,
    address: { street: '1 Ayala Avenue' },
    prescriptions: [{ source: 'brv', remarks: 'Losartan' }],
    orderData: [{ name: 'Paracetamol', quantity: 10 }],
  });
});

it('redeems a programme’s coupon, and a refused opt-in stays refused', async () => {
  open({ prescriptionDetails: await sent('weightCoupon') });
  await toDeliveryDetails();
  await userEvent.click(await screen.findByRole('checkbox', { name: /Rezodir Program/ }));
  await userEvent.click(await screen.findByRole('checkbox', { name: /I agree/ }));
  await press('Back');
  await waitForRoute('FormScreen');
  await press('Back');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  expect(await screen.findByRole('checkbox', { name: /Rezodir Program/ })).not.toBeChecked();
  await press('Finish Order');
  expect(await placedOrder()).toMatchObject({ partnercode: 'didazedizu2', opt_in: { rezodir: false } });
});

it('stops at a city to which nobody delivers', async () => {
  open(oneItem, { city: { name: 'City Of Toledo', province: 'Cebu', region: 'Region VII' } });
  await toDeliveryDetails();
  await waitForRoute('Modal__GenericSimpleAlertModal', { subtitle: 'City Of Toledo, Region VII', type: 'pharmacy' });
  screen.getByText(/Unserviceable area/);
  expect(screen.queryByText('Your order will be processed by')).toBeNull();
});

it('asks for a new pin after the street has changed', async () => {
  open(oneItem);
  await toDeliveryDetails();
  await screen.findByText('Ayala Avenue');
  await userEvent.type(screen.getByPlaceholderText('Delivery Address'), ' West');
  await screen.findByText('Pin Location');
  await waitFor(() => expect(store.getState().Form.lastForm.MedicineOrders?.googlemaplink).toBeNull());
});

it('goes on by itself once the partners have come, and orders nothing on a blocked day', async () => {
  await control.post('/partners/didazedizu/blocked', {});
  await control.fault({ path: '/api/partners', status: 500, times: 99 });
  open(oneItem);
  await screen.findByText('Failed to fetch data');
  await control.delete('/faults');
  await toDeliveryDetails();
  await press('Finish Order');
  await waitForRoute('Modal__GenericSimpleAlertModal', { __modifierKey: 'Orders__UnavailableBlockedDates' });
  await control.delete('/partners/didazedizu/blocked');
});

it('stays on a half-filled line, and keeps each text with its medicine when one is removed', async () => {
  open({ item: ['Paracetamol', 'Zinc', 'Cetirizine'], quantity: '10' });
  await press('Continue');
  await userEvent.type(screen.getByLabelText('Quantity 3'), '5');
  await press('Remove medicine 2');
  expect(screen.getByLabelText('Medicine 2')).toHaveValue('Cetirizine');
  expect(screen.getByLabelText('Quantity 2')).toHaveValue('5');
  await toDeliveryDetails();
});

it('brings discount IDs back without the booklet’s entry page, and saves no signed address', async () => {
  const picture = (idtype: string) => [{ uploadid: `${idtype}.jpg`, idtype, url: 'https://files.test/signed' }];
  const kinds = ['idfront', 'idback', 'bookletfirst', 'bookletlast'];
  const set = Object.fromEntries(kinds.map((kind) => [kind, picture(kind)]));
  open(oneItem, { scpwdid: 'pwd', discount__pwd: [set] });
  await press('Continue');
  await screen.findByText('Picture of Info Page');
  await press('Continue');
  screen.getByText('Upload Entry Page');

  await userEvent.click(screen.getAllByRole('button', { name: 'Remove' })[1] as HTMLElement);
  screen.getByRole('button', { name: /^Upload ID Back.*Required/ });
  await waitFor(() =>
    expect(store.getState().Form.lastForm.MedicineOrders?.discount__pwd[0]).toEqual({
      idfront: [{ uploadid: 'idfront.jpg', idtype: 'idfront' }],
      idback: [],
      bookletfirst: [{ uploadid: 'bookletfirst.jpg', idtype: 'bookletfirst' }],
    }),
  );
});

const photos = (...kinds: string[]) => Object.fromEntries(kinds.map((kind) => [kind, [{ uploadid: kind }]]));

it.each([
  [{ contactperson: 'Maria de Leon' }, { firstname: 'Maria de', lastname: 'Leon', googlemaplink: undefined }],
  [{ contactperson: 'Maria' }, { firstname: '', lastname: 'Maria' }],
  [
    { addotheritems: ['2', 'a box', ''].map((quantity) => ({ item: 'Zinc', quantity })) },
    {
      orderData: [
        { quantity: 2, form: '2' },
        { quantity: 0, form: 'box', remarks: 'a box' },
      ],
    },
  ],
  [
    { scpwdid: 'pwd', discount__pwd: [photos('bookletlast', 'idfront')], discount__sc: [photos('idfront')] },
    { ids: ['idfront', 'bookletlast'] },
  ],
  [{ discount__sc: [photos('idfront')] }, { ids: [] }],
  [{ googlemaplink: pin }, { googlemaplink: expect.stringMatching(/place\/14.55\+121.02\/@14.55,121.02,18z\/$/) }],
])('sends %j as %j', (values, order) => {
  const data: FormItems = Object.fromEntries(Object.entries(values).map(([id, value]) => [id, { id, value }]));
  expect(createOrderPayload(data)).toMatchObject(order);
});
