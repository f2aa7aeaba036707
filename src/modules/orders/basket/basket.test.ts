import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { store } from '@/core/store/store';

import { OrdersService } from '../OrdersService';
import { Pharmacy } from './actions';
import { addPrescriptionPharmacyFlow } from './addPrescriptionPharmacyFlow';
import { BasketService } from './service';

const mockAskToResend = jest.fn();
jest.mock('@/core/navigation/createResendPrompt', () => ({ createResendPrompt: () => mockAskToResend }));

const paracetamol = { profileid: '1001', brandname: 'Ginhawa Paracetamol' };
const deliveryOrder = { partnercode: 'didazedizu2', fulfillmentmode: 'delivery', address: { city: 'Quezon City' } };

const getPharmacyState = () => store.getState().Pharmacy;
const findPrescriptionID = ({ uploadid }: { uploadid: string }) =>
  getPharmacyState().basket.prescriptions.find((prescription) => prescription.uploadid === uploadid)?.prescriptionid ??
  '';
async function placeOrder(order = deliveryOrder) {
  const { basket } = await BasketService.getBasket();
  return BasketService.checkout(order, basket);
}
const expectBasketCount = (count: number) => waitFor(() => expect(getPharmacyState().basketCount).toBe(count));
async function getAnalyticsEvents(eventName: string) {
  const events = await sandbox.get<{ name?: string }[]>('/insight');
  return events.filter(({ name }) => name === eventName);
}

/** Returns a doctor's prescription that is not in the basket yet. */
async function signInWithPrescription() {
  const { token } = (await signIn()).records.own;
  await BasketService.getBasket();
  await sandbox.delete('/insight');
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  return { token, uploadid };
}

it('adds the first item although the back end has no basket yet, also on the second attempt', async () => {
  await signIn();
  const addFour = () => BasketService.addItemToBasket(paracetamol, 4);
  // The basket is fetched before and after the first attempt, and twice before the second attempt.
  await sandbox.addFault({ path: '/api/medicine/basket', method: 'GET', status: 200, body: { result: -1 }, times: 4 });
  await sandbox.addFault({ path: '/api/medicine/basket/', method: 'POST', status: 'drop' });
  await expect(addFour()).rejects.toBeDefined();
  await addFour();
  expect((await BasketService.getBasket()).basket.nonprescription).toMatchObject([{ quantity: 4 }]);
});

it('fills the basket, orders it and reorders it', async () => {
  const prescription = await signInWithPrescription();
  await BasketService.addItemToBasket({ ...paracetamol, catalogid: '1003' }, 4);
  await BasketService.addItemToBasket(paracetamol, 6);
  await BasketService.addItemToBasket({ name_generic: 'Amoxicillin', type: 'Capsule', dosage: '500 mg' });
  expect(getPharmacyState().basketCount).toBe(0);

  const { prescriptionid = '' } = await BasketService.addPrescription({ ...prescription, source: 'brv' });
  await expectBasketCount(3);
  expect(getPharmacyState().quantityNonPrescription).toEqual({ _1001_: 10, '__Amoxicillin Capsule 500 mg': 1 });
  await BasketService.updatePrescription(prescriptionid, { remarks: 'Generics, please.' });
  expect(getPharmacyState().basket.prescriptions).toMatchObject([{ remarks: 'Generics, please.' }]);

  await BasketService.updateItemQuantity(getPharmacyState().basket_itemIDs._1001_ ?? '', { quantity: 20 });
  await BasketService.removeItem(getPharmacyState().basket_itemIDs['__Amoxicillin Capsule 500 mg'] ?? '');
  await expectBasketCount(2);

  const { orderid = '' } = await placeOrder();
  await expectBasketCount(0);
  await waitFor(() =>
    expect(store.getState().Delivery.allOrders.data).toContainEqual(expect.objectContaining({ orderid })),
  );
  expect(await OrdersService.getSpecificOrder(orderid)).toMatchObject({
    status: 1,
    orderData: [{ quantity: 20 }],
    prescriptions: [prescription],
  });
  await waitFor(async () =>
    expect(await getAnalyticsEvents('order_meds')).toMatchObject([
      { parameters: { id: orderid, source: 'New Pharmacy', city: 'Quezon City' } },
    ]),
  );

  store.dispatch(Pharmacy.markBasketStale());
  await sandbox.addFault({ path: '/api/medicine/basket', status: 500 });
  await BasketService.reorder(orderid);
  expect(getPharmacyState()).toMatchObject({ basketCount: 2, quantityNonPrescription: { _1001_: 20 } });
  await BasketService.removePrescription(getPharmacyState().basket.prescriptions[0]?.prescriptionid ?? '');
  await expectBasketCount(1);
});

it('resolves writes that only lost their response, and rejects writes that never arrived', async () => {
  const prescription = await signInWithPrescription();
  /** `lost` drops only the response, `drop` the whole request. */
  const failOnce = async <Result>(status: 'lost' | 'drop', method: string, write: () => Promise<Result>) => {
    await sandbox.addFault({ path: '/api/medicine/basket/', method, status });
    return write();
  };
  const addTwo = () => BasketService.addItemToBasket(paracetamol, 2);
  await failOnce('lost', 'POST', addTwo);
  await failOnce('lost', 'POST', addTwo);
  await expect(failOnce('drop', 'POST', addTwo)).rejects.toBeDefined();

  const { prescriptionid = '' } = await failOnce('lost', 'POST', () => BasketService.addPrescription(prescription));
  await failOnce('lost', 'POST', () => BasketService.addItemToBasket({ name: 'Syrup' }, 3, prescriptionid));
  await failOnce('lost', 'PUT', () =>
    BasketService.updatePrescription(prescriptionid, { remarks: 'Generics, please.' }),
  );
  await failOnce('lost', 'PUT', () => BasketService.updatePrescription(prescriptionid, { coupons: [] }));
  const { itemid = '' } = getPharmacyState().basket.prescriptions[0]?.items[0] ?? {};
  await failOnce('lost', 'PUT', () => BasketService.updateItemQuantity(itemid, { quantity: 6 }));
  // Idempotent requests are retried.
  await failOnce('drop', 'PUT', () => BasketService.updateItemQuantity(itemid, { quantity: 5 }));
  expect((await BasketService.getBasket()).basket).toMatchObject({
    nonprescription: [{ quantity: 4 }],
    prescriptions: [{ remarks: 'Generics, please.', items: [{ name: 'Syrup', quantity: 5 }] }],
  });

  const { orderid = '' } = await placeOrder();
  await BasketService.getBasket();
  const reorder = () => BasketService.reorder(orderid);
  const loseResponseAndBasket = async (write: () => Promise<unknown>, failedFetches = 1) => {
    await sandbox.addFault({ path: '/api/medicine/basket', method: 'GET', status: 400, times: failedFetches });
    await expect(failOnce('lost', 'POST', write)).rejects.toBeDefined();
  };
  // The first fetch checks the addition that never arrived.
  await loseResponseAndBasket(addTwo, 2);
  await BasketService.getBasket();
  await addTwo();
  await expect(failOnce('drop', 'POST', reorder)).rejects.toBeDefined();
  await failOnce('lost', 'POST', reorder);
  await loseResponseAndBasket(reorder);
  await BasketService.getBasket();
  await reorder();
  await failOnce('lost', 'DELETE', () => BasketService.removePrescription(findPrescriptionID(prescription)));
  expect((await BasketService.getBasket()).basket).toMatchObject({
    nonprescription: [{ quantity: 10 }],
    prescriptions: [],
  });
});

it('does not mistake another added item for a reorder that never arrived', async () => {
  await signInWithPrescription();
  await BasketService.addItemToBasket(paracetamol);
  const { orderid = '' } = await placeOrder();
  await expectBasketCount(0);
  await sandbox.addFault({ path: '/api/medicine/basket/reorder/', status: 'drop', delay: 300 });
  const failedReorder = expect(BasketService.reorder(orderid)).rejects.toBeDefined();
  await BasketService.addItemToBasket({ name: 'Syrup' });
  await failedReorder;
  // Two screens reorder at the same time.
  await Promise.all([BasketService.reorder(orderid), BasketService.reorder(orderid)]);
  expect(getPharmacyState().quantityNonPrescription).toEqual({ _1001_: 1, __Syrup: 1 });
});

it('does not add an item twice that is only missing in the stale basket', async () => {
  await signInWithPrescription();
  await BasketService.addItemToBasket(paracetamol);
  store.dispatch(Pharmacy.markBasketStale());
  await BasketService.addItemToBasket(paracetamol);
  expect(getPharmacyState().quantityNonPrescription).toEqual({ _1001_: 1 });
});

it('rejects a checkout when a running reorder adds items that the patient has not seen', async () => {
  await signInWithPrescription();
  await BasketService.addItemToBasket(paracetamol);
  const { orderid = '' } = await placeOrder();
  await BasketService.addItemToBasket(paracetamol);
  const seenBasket = (await BasketService.getBasket()).basket;
  await sandbox.addFault({ path: '/api/medicine/basket/reorder/', delay: 500 });
  void BasketService.reorder(orderid);
  await expect(BasketService.checkout(deliveryOrder, seenBasket)).rejects.toBe('changed');
});

it('clears an ordered basket before fetching the new one, and asks before ordering the same medicines again', async () => {
  mockAskToResend.mockResolvedValueOnce(true);
  await signInWithPrescription();
  await BasketService.addItemToBasket(paracetamol);
  await sandbox.addFault({ path: '/api/medicine/basket/checkout', status: 'lost' });
  await sandbox.addFault({ path: '/api/medicine/account/orders', status: 400 });
  await expect(placeOrder()).rejects.toBeDefined();
  await BasketService.getBasket();
  await BasketService.addItemToBasket(paracetamol);
  await placeOrder();
  expect(getPharmacyState().basketCount).toBe(0);
  expect(mockAskToResend).toHaveBeenCalledWith('arrived');
});

it('rejects a prescription with the token of another account', async () => {
  const { token } = (await sandbox.createAccount()).records.own;
  const prescription = await signInWithPrescription();
  await expect(BasketService.addPrescription({ ...prescription, token })).rejects.toBeDefined();
  const { prescriptionid = '' } = await BasketService.addPrescription(prescription, { refresh: false });
  await expect(BasketService.updatePrescription(prescriptionid, { token })).rejects.toBeDefined();
});

it.each<[string, () => Promise<unknown>, object?]>([
  ['a rejected fetch', BasketService.getBasket, { body: { result: 0, basket: {} }, status: 200 }],
  ['a malformed response', BasketService.getBasket, { body: { result: 1, basket: [] }, status: 200 }],
  ['a checkout that never arrived', () => placeOrder(), { path: '/api/medicine/basket/checkout', status: 'drop' }],
  ['a checkout with an unknown partner', () => placeOrder({ ...deliveryOrder, partnercode: 'nobody' })],
  ['an update of an unknown prescription', () => BasketService.updatePrescription('gone', { remarks: 'x' })],
  ['an id that would change the URL path', () => BasketService.removeItem('..')],
  ['a file of another account', () => BasketService.addPrescription({ uploadid: 'theirs.pdf' })],
])('keeps the basket and logs one error after %s', async (_, request, fault = undefined) => {
  await signInWithPrescription();
  await BasketService.addItemToBasket(paracetamol);
  await BasketService.getBasket();
  const previousBasket = getPharmacyState().basket;
  if (fault) await sandbox.addFault({ ...fault });
  await expect(request()).rejects.toBeDefined();
  expect(getPharmacyState().basket).toBe(previousBasket);
  await waitFor(async () => expect(await getAnalyticsEvents('error_logging')).toHaveLength(1));
  expect(await getAnalyticsEvents('order_meds')).toEqual([]);
});

it('rejects a checkout with "coupon" if a coupon is invalid', async () => {
  const prescription = await signInWithPrescription();
  const coupons = [{ couponid: 'invented' }];
  await BasketService.addPrescription({ ...prescription, coupons }, { refresh: false });
  await expect(placeOrder()).rejects.toBe('coupon');
});

describe('addPrescriptionPharmacyFlow', () => {
  async function runFlow(options: object) {
    const showSnackbar = jest.spyOn(SnackbarContextProvider, 'show').mockClear();
    const navigation = { navigate: jest.fn() };
    const result = await addPrescriptionPharmacyFlow({ ...options, navigation });
    const messages = showSnackbar.mock.calls.map(([{ message }]) => message);
    return { result, navigations: navigation.navigate.mock.calls, messages };
  }

  it('adds all items, but only once', async () => {
    const prescription = await signInWithPrescription();
    const coupons = [
      { couponid: 'good', status: 'issued' },
      { couponid: 'used', status: 'redeemed' },
    ];
    const { result, navigations, messages } = await runFlow({ ...prescription, coupons });
    expect([navigations, messages]).toEqual([[['Pharmacy/Basket', { prescriptionID: result }]], []]);
    expect(getPharmacyState().basket.prescriptions).toMatchObject([
      {
        prescriptionid: result,
        coupons: [{ couponid: 'good' }],
        items: [
          { name: 'Ginhawa Losartan', quantity: 30 },
          { quantity: 30 },
          { name: 'Metformin Tablet 500 mg', quantity: 60 },
        ],
      },
    ]);

    expect(await runFlow({ ...prescription, overrideSuccess: true })).toEqual({
      result: '',
      navigations: [],
      messages: ['Prescription is already in the basket.'],
    });
  });

  it('adds the items to a prescription that is in the basket without them', async () => {
    const prescription = await signInWithPrescription();
    await BasketService.addPrescription(prescription, { refresh: false });
    expect(await runFlow(prescription)).toMatchObject({ result: expect.stringMatching(/./), messages: [] });
    await BasketService.getBasket();
    expect(getPharmacyState().basket.prescriptions).toMatchObject([{ items: [{}, {}, {}] }]);
  });

  it('does not show the prescription as a whole file while its items are unknown', async () => {
    const prescription = await signInWithPrescription();
    await BasketService.getBasket();
    await sandbox.addFault({ path: '/api/medicine/basket', method: 'GET', status: 500 });
    expect(await runFlow(prescription)).toMatchObject({ result: expect.stringMatching(/./), messages: [] });
    expect(getPharmacyState().basket.prescriptions).toEqual([]);
  });

  it('succeeds although each request fails once', async () => {
    const prescription = await signInWithPrescription();
    await sandbox.addFault({ path: '/api/medicine/account/prescriptionbreakdown/', status: 'drop' });
    await sandbox.addFault({ path: '/api/medicine/basket', method: 'GET', status: 'drop' });
    await sandbox.addFault({ path: '/api/medicine/basket/prescription', status: 'drop' });
    await sandbox.addFault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 'lost' });
    await sandbox.addFault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 'drop' });
    expect(await runFlow(prescription)).toMatchObject({ result: expect.stringMatching(/./), messages: [] });
    const items = [{ quantity: 30 }, { quantity: 30 }, {}];
    expect(getPharmacyState().basket.prescriptions).toMatchObject([{ items }]);
    await waitFor(async () => expect(await getAnalyticsEvents('add_to_cart')).toHaveLength(3));
  }, 20_000);

  it('replaces a missing quantity by 1, and adds up and rounds the quantities of a repeated medicine', async () => {
    const prescription = await signInWithPrescription();
    const syrup = { name: 'Syrup', quantity: 0 };
    const data = [syrup, { name: 'Prednisone', quantity: 10 }, { name: 'Prednisone', quantity: 4.5 }];
    await sandbox.addFault({ status: 200, body: { result: 1, prescription: { data } } });
    await runFlow(prescription);
    await BasketService.getBasket();
    const items = [{ name: 'Syrup', quantity: 1 }, { quantity: 15 }];
    expect(getPharmacyState().basket.prescriptions).toMatchObject([{ items }]);
    // The patient can restore the original items from the breakdown.
    expect(getPharmacyState().breakdown[prescription.uploadid]).toMatchObject(items);
  });

  it('adds a prescription without items if the back end can’t list them', async () => {
    const prescription = await signInWithPrescription();
    await sandbox.addFault({ status: 200, body: { result: 1, prescription: { data: {} } } });
    expect(await runFlow(prescription)).toMatchObject({ result: expect.stringMatching(/./), messages: [] });
    expect(getPharmacyState().basket.prescriptions).toMatchObject([{ items: [] }]);
  });

  const itemsPath = '/api/medicine/basket/prescription/';
  it.each([
    ['/api/medicine/account/prescriptionbreakdown/', 1, 'Failed to get prescription details'],
    [
      '/api/medicine/basket/prescription',
      1,
      'An error occurred. Kindly check if this prescription is already in your basket.',
    ],
    [itemsPath, 3, 'An error occurred when pre-populating prescription items.'],
  ])('shows an error when %s is rejected (%d times)', async (path, times, message) => {
    const prescription = await signInWithPrescription();
    await sandbox.addFault({ path, times, status: 400 });
    expect(await runFlow(prescription)).toEqual({ result: undefined, navigations: [], messages: [message] });
  });

  it('keeps failed items as awaited items, which are stored before the requests end', async () => {
    const prescription = await signInWithPrescription();
    await sandbox.addFault({ path: itemsPath, times: 2, status: 400, delay: 300 });
    const flow = runFlow(prescription);
    await waitFor(() => expect(getPharmacyState().awaitedItems).toHaveLength(3));
    expect(await flow).toMatchObject({ result: expect.stringMatching(/./), messages: [] });
    expect(getPharmacyState().awaitedItems).toMatchObject([{ quantity: 30 }, { quantity: 30 }]);
  });

  it('opens the pharmacy for a file without a token', async () => {
    const navigation = { navigate: jest.fn() };
    await addPrescriptionPharmacyFlow({ uploadid: 'own.pdf', navigation });
    expect(navigation.navigate.mock.calls).toEqual([['Pharmacy/PharmacyLanding']]);
  });
});
