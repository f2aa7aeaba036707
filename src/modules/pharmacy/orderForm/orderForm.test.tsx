/*
 * Tests the medicine order form in the running app against a sandbox server, and the payload
 * function on its own. The tests share one store, so it is reset and a patient signs in before
 * each of them. `openForm` stores a draft and then opens the form, `openDeliveryDetails` walks to
 * the step with the address, and `fetchPlacedOrder` reads the finished order back from the
 * service. Failures and blocked days are set up on the sandbox, so the app's own requests run into
 * them.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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
/**
 * The last payload case expects these coordinates, 14.55 and 121.02, in the map link.
 */
const pin = { address: 'Ayala Avenue', city: 'Makati', coordinates: { latitude: 14.55, longitude: 121.02 } };
const ordersPath = '/api/medicine/account/orders';

let token: string;
beforeEach(async () => {
  // Reset before signing in, so that the new session does not start with state from the previous
  // test.
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
});

/**
 * `draft` is spread last so that a test can override a default, such as the city. The draft has to
 * be in the store before the route opens, because the form starts from it.
 */
function openForm(params: object, draft: object = {}) {
  const MedicineOrders = { __version: 2, street: '1 Ayala Avenue', city: makati, googlemaplink: pin, ...draft };
  store.dispatch(Form.updateLastForm({ MedicineOrders }));
  openRoute('FormScreen', { formType: 'MedicineOrders', ...params });
}

/**
 * The first test expects the name "Paracetamol" in the order, so the spaces must be trimmed on the
 * way.
 */
const oneItem = { item: ' Paracetamol ', quantity: '10 tablets' };

/** Sends a file from the doctor to the patient. */
async function sendFile(kind: string) {
  const file = await sandbox.post<object>(`/records/${token}/files`, { kind });
  return { ...file, token };
}

/**
 * The button has the same name on both steps. Waiting for a text of the next step ensures that the
 * second press does not hit the first step again.
 */
async function openDeliveryDetails() {
  await press('Continue');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  await screen.findByPlaceholderText('Delivery Address');
}

/**
 * The order ID is known only from the parameters of the success screen, so wait for that route
 * first. Spreading turns missing parameters into an empty object instead of throwing.
 */
async function fetchPlacedOrder() {
  await waitForRoute('Pharmacy/OrderScreen', { __fromSuccessfulOrder: true });
  const { orderid } = { ...navigationRef.getCurrentRoute()?.params } as { orderid: string };
  return act(() => OrdersService.getSpecificOrder(orderid));
}

it('keeps all values after a failed order and sends them with the next attempt', async () => {
  openForm({ ...oneItem, prescriptionDetails: await sendFile('prescription') });
  // The box starts out ticked, and the text field exists only while it is unticked.
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Get all listed items' }));
  await userEvent.type(screen.getByPlaceholderText(/^Enter which items/), 'Losartan ');
  await openDeliveryDetails();
  // The fault is added just before the first attempt. The second press must then succeed without
  // anything being entered again.
  await sandbox.addFault({ path: ordersPath, method: 'POST', status: 500 });
  await press('Finish Order');
  await screen.findByText('Unable to submit form. Please try again later.');
  await press('Finish Order');
  // The typed texts arrive in cleaned form: "Losartan " without its space, and "10 tablets" as the
  // number 10.
  expect(await fetchPlacedOrder()).toMatchObject({
    token,
    address: { street: '1 Ayala Avenue' },
    prescriptions: [{ source: 'brv', remarks: 'Losartan' }],
    orderData: [{ name: 'Paracetamol', quantity: 10 }],
  });
});

it('redeems the coupon of a patient programme, and remembers that the patient does not join it', async () => {
  openForm({ prescriptionDetails: await sendFile('weightCoupon') });
  await openDeliveryDetails();
  // This press opens the terms screen instead of changing the box, whose state comes from the
  // saved agreements.
  await userEvent.click(await screen.findByRole('checkbox', { name: /Rezodir Program/ }));
  // Agreements are accepted by default, so this click withdraws the consent.
  await userEvent.click(await screen.findByRole('checkbox', { name: /I agree/ }));
  await press('Back');
  await waitForRoute('FormScreen');
  // The first "Back" leaves the terms screen, and this one returns to the discounts step. The
  // delivery step must then show the saved answer when it is opened again.
  await press('Back');
  await screen.findByText('Discounts (Optional)');
  await press('Continue');
  expect(await screen.findByRole('checkbox', { name: /Rezodir Program/ })).not.toBeChecked();
  await press('Finish Order');
  expect(await fetchPlacedOrder()).toMatchObject({ partnercode: 'didazedizu2', opt_in: { rezodir: false } });
});

it('shows a notice for a city to which no pharmacy delivers', async () => {
  openForm(oneItem, { city: { name: 'City Of Toledo', province: 'Cebu', region: 'Region VII' } });
  await openDeliveryDetails();
  // The subtitle joins the name and the region; the province is left out.
  await waitForRoute('Modal__GenericSimpleAlertModal', { subtitle: 'City Of Toledo, Region VII', type: 'pharmacy' });
  screen.getByText(/Unserviceable area/);
  // For the placeholder pharmacy, the section with this heading renders nothing.
  expect(screen.queryByText('Your order will be processed by')).toBeNull();
});

it('removes the map pin after the street has changed', async () => {
  openForm(oneItem);
  await openDeliveryDetails();
  await screen.findByText('Ayala Avenue');
  // The street becomes "1 Ayala Avenue West", which the pin was not set for.
  await userEvent.type(screen.getByPlaceholderText('Delivery Address'), ' West');
  await screen.findByText('Pin Location');
  // The pin must also disappear from the stored draft, or it would return when the form is opened
  // again.
  await waitFor(() => expect(store.getState().Form.lastForm.MedicineOrders?.googlemaplink).toBeNull());
});

it('retries until the partners are loaded, and sends no order on a blocked day', async () => {
  await sandbox.post('/partners/didazedizu/blocked', {});
  // With `times: 99`, the app's repeated requests keep failing until the faults are deleted below.
  await sandbox.addFault({ path: '/api/partners', status: 500, times: 99 });
  openForm(oneItem);
  await screen.findByText('Failed to fetch data');
  await sandbox.delete('/faults');
  await openDeliveryDetails();
  await press('Finish Order');
  await waitForRoute('Modal__GenericSimpleAlertModal', { __modifierKey: 'Orders__UnavailableBlockedDates' });
  // The block is stored on the sandbox, which the store reset does not touch, so remove it for the
  // tests that follow.
  await sandbox.delete('/partners/didazedizu/blocked');
});

it('does not continue with a half-filled item, and keeps the texts of other items when one is removed', async () => {
  // The single quantity belongs to the first medicine, so the other two start half-filled.
  openForm({ item: ['Paracetamol', 'Zinc', 'Cetirizine'], quantity: '10' });
  // This press must not leave the step, since the next line still looks for a quantity field on
  // it.
  await press('Continue');
  await userEvent.type(screen.getByLabelText('Quantity 3'), '5');
  // Labels follow the position, so Cetirizine changes from number 3 to number 2. Its row key stays
  // the same, and the "5" typed before the removal must move along with it.
  await press('Remove medicine 2');
  expect(screen.getByLabelText('Medicine 2')).toHaveValue('Cetirizine');
  expect(screen.getByLabelText('Quantity 2')).toHaveValue('5');
  await openDeliveryDetails();
});

it('restores discount IDs without the booklet’s entry page, and saves no signed URL', async () => {
  const createPictures = (idtype: string) => [{ uploadid: `${idtype}.jpg`, idtype, url: 'https://files.test/signed' }];
  const pictureTypes = ['idfront', 'idback', 'bookletfirst', 'bookletlast'];
  const patientPictures = Object.fromEntries(pictureTypes.map((idtype) => [idtype, createPictures(idtype)]));
  openForm(oneItem, { scpwdid: 'pwd', discount__pwd: [patientPictures] });
  await press('Continue');
  await screen.findByText('Picture of Info Page');
  await press('Continue');
  // The draft contained a `bookletlast` picture, yet the form asks for the entry page again and
  // does not continue without it.
  screen.getByText('Upload Entry Page');

  // Skips the first button, which belongs to the front of the ID. The line after the click
  // confirms that the picture of the back was removed.
  const [, removeIDBackButton] = screen.getAllByRole('button', { name: 'Remove' });
  await userEvent.click(removeIDBackButton as HTMLElement);
  screen.getByRole('button', { name: /^Upload ID Back.*Required/ });
  // `toEqual` fails on additional properties, so a saved `url` or `bookletlast` would be noticed.
  // The removed picture leaves an empty array, not a missing key.
  await waitFor(() =>
    expect(store.getState().Form.lastForm.MedicineOrders?.discount__pwd[0]).toEqual({
      idfront: [{ uploadid: 'idfront.jpg', idtype: 'idfront' }],
      idback: [],
      bookletfirst: [{ uploadid: 'bookletfirst.jpg', idtype: 'bookletfirst' }],
    }),
  );
});

/**
 * Uses the type as upload ID, so the expected `ids` show which pictures were sent: "idfront" gives
 * `{ idfront: [{ uploadid: 'idfront' }] }`.
 */
const createPatientPictures = (...pictureTypes: string[]) =>
  Object.fromEntries(pictureTypes.map((pictureType) => [pictureType, [{ uploadid: pictureType }]]));

// Each case pairs form values with the part of the payload they must produce. The last word of a
// name becomes the last name, and a single word is only a last name. A quantity without a number,
// such as "a box", is sent as 0 with the text as remark, while a medicine without a quantity is
// dropped. Pictures are sent only for the discount selected in `scpwdid`, with "idfront" before
// "bookletlast" although the input has them the other way round.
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
    {
      scpwdid: 'pwd',
      discount__pwd: [createPatientPictures('bookletlast', 'idfront')],
      discount__sc: [createPatientPictures('idfront')],
    },
    { ids: ['idfront', 'bookletlast'] },
  ],
  [{ discount__sc: [createPatientPictures('idfront')] }, { ids: [] }],
  [{ googlemaplink: pin }, { googlemaplink: expect.stringMatching(/place\/14.55\+121.02\/@14.55,121.02,18z\/$/) }],
])('sends the form values %j as %j', (values, expectedPayload) => {
  // Wraps each plain value as `{ id, value }`, the shape in which the form holds its items, so
  // that the cases above can list values only.
  const data: FormItems = Object.fromEntries(Object.entries(values).map(([id, value]) => [id, { id, value }]));
  expect(createOrderPayload(data)).toMatchObject(expectedPayload);
});
