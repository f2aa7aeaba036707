import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { store } from '@/core/store/store';

import { OrdersService } from '../OrdersService';
import { Pharmacy } from './actions';
import { addPrescriptionPharmacyFlow } from './addPrescriptionPharmacyFlow';
import { BasketService } from './service';

const mockAsk = jest.fn();
jest.mock('@/core/navigation/askToRepeat', () => ({ askToRepeat: () => mockAsk }));

const paracetamol = { profileid: '1001', brandname: 'Ginhawa Paracetamol' };
const delivery = { partnercode: 'didazedizu2', fulfillmentmode: 'delivery', address: { city: 'Quezon City' } };
const pharmacy = () => store.getState().Pharmacy;
const prescriptionOf = ({ uploadid }: { uploadid: string }) =>
  pharmacy().basket.prescriptions.find((one) => one.uploadid === uploadid)?.prescriptionid ?? '';
const order = async (details = delivery) => BasketService.checkout(details, (await BasketService.getBasket()).basket);
const countIs = (count: number) => waitFor(() => expect(pharmacy().basketCount).toBe(count));
const events = async (name: string) =>
  (await control.get<{ name?: string }[]>('/insight')).filter((report) => report.name === name);

async function start() {
  const { token } = (await signIn()).records.own;
  await BasketService.getBasket();
  await control.delete('/insight');
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  return { token, uploadid };
}

it('fills a basket that the back end refuses to show before there is any, also at a second press', async () => {
  await signIn();
  const add = () => BasketService.addItemToBasket(paracetamol, 4);
  // Before the first try, after it, and twice before the second.
  await control.fault({ path: '/api/medicine/basket', method: 'GET', status: 200, body: { result: -1 }, times: 4 });
  await control.fault({ path: '/api/medicine/basket/', method: 'POST', status: 'drop' });
  await expect(add()).rejects.toBeDefined();
  await add();
  expect((await BasketService.getBasket()).basket.nonprescription).toMatchObject([{ quantity: 4 }]);
});

it('fills the basket, orders it and orders it again', async () => {
  const file = await start();
  await BasketService.addItemToBasket({ ...paracetamol, catalogid: '1003' }, 4);
  await BasketService.addItemToBasket(paracetamol, 6);
  await BasketService.addItemToBasket({ name_generic: 'Amoxicillin', type: 'Capsule', dosage: '500 mg' });
  expect(pharmacy().basketCount).toBe(0);

  const { prescriptionid = '' } = await BasketService.addPrescription({ ...file, source: 'brv' });
  await countIs(3);
  expect(pharmacy().quantityNonPrescription).toEqual({ _1001_: 10, '__Amoxicillin Capsule 500 mg': 1 });
  await BasketService.updatePrescription(prescriptionid, { remarks: 'Generics, please.' });
  expect(pharmacy().basket.prescriptions).toMatchObject([{ remarks: 'Generics, please.' }]);

  await BasketService.updateItemQuantity(pharmacy().basket_itemIDs._1001_ ?? '', { quantity: 20 });
  await BasketService.removeItem(pharmacy().basket_itemIDs['__Amoxicillin Capsule 500 mg'] ?? '');
  await countIs(2);

  const { orderid = '' } = await order();
  await countIs(0);
  await waitFor(() =>
    expect(store.getState().Delivery.allOrders.data).toContainEqual(expect.objectContaining({ orderid })),
  );
  expect(await OrdersService.getSpecificOrder(orderid)).toMatchObject({
    status: 1,
    orderData: [{ quantity: 20 }],
    prescriptions: [file],
  });
  await waitFor(async () =>
    expect(await events('order_meds')).toMatchObject([
      { parameters: { id: orderid, source: 'New Pharmacy', city: 'Quezon City' } },
    ]),
  );

  store.dispatch(Pharmacy.doubtBasket());
  await control.fault({ path: '/api/medicine/basket', status: 500 });
  await BasketService.reorder(orderid);
  expect(pharmacy()).toMatchObject({ basketCount: 2, quantityNonPrescription: { _1001_: 20 } });
  await BasketService.removePrescription(pharmacy().basket.prescriptions[0]?.prescriptionid ?? '');
  await countIs(1);
});

it('takes writes for done when only their answers were lost, and for failed when they never arrived', async () => {
  const file = await start();
  const meet = async <Done>(status: 'lost' | 'drop', method: string, call: () => Promise<Done>) => {
    await control.fault({ path: '/api/medicine/basket/', method, status });
    return call();
  };
  const addTwo = () => BasketService.addItemToBasket(paracetamol, 2);
  await meet('lost', 'POST', addTwo);
  await meet('lost', 'POST', addTwo);
  await expect(meet('drop', 'POST', addTwo)).rejects.toBeDefined();

  const { prescriptionid = '' } = await meet('lost', 'POST', () => BasketService.addPrescription(file));
  await meet('lost', 'POST', () => BasketService.addItemToBasket({ name: 'Syrup' }, 3, prescriptionid));
  await meet('lost', 'PUT', () => BasketService.updatePrescription(prescriptionid, { remarks: 'Generics, please.' }));
  await meet('lost', 'PUT', () => BasketService.updatePrescription(prescriptionid, { coupons: [] }));
  const { itemid = '' } = pharmacy().basket.prescriptions[0]?.items[0] ?? {};
  await meet('lost', 'PUT', () => BasketService.updateItemQuantity(itemid, { quantity: 6 }));
  // What does no harm twice is sent again.
  await meet('drop', 'PUT', () => BasketService.updateItemQuantity(itemid, { quantity: 5 }));
  expect((await BasketService.getBasket()).basket).toMatchObject({
    nonprescription: [{ quantity: 4 }],
    prescriptions: [{ remarks: 'Generics, please.', items: [{ name: 'Syrup', quantity: 5 }] }],
  });

  const { orderid = '' } = await order();
  await BasketService.getBasket();
  const reorder = () => BasketService.reorder(orderid);
  const meetUnseen = async (call: () => Promise<unknown>, times = 1) => {
    await control.fault({ path: '/api/medicine/basket', method: 'GET', status: 400, times });
    await expect(meet('lost', 'POST', call)).rejects.toBeDefined();
  };
  // The first look is for the one that never arrived.
  await meetUnseen(addTwo, 2);
  await BasketService.getBasket();
  await addTwo();
  await expect(meet('drop', 'POST', reorder)).rejects.toBeDefined();
  await meet('lost', 'POST', reorder);
  await meetUnseen(reorder);
  await BasketService.getBasket();
  await reorder();
  await meet('lost', 'DELETE', () => BasketService.removePrescription(prescriptionOf(file)));
  expect((await BasketService.getBasket()).basket).toMatchObject({
    nonprescription: [{ quantity: 10 }],
    prescriptions: [],
  });
});

it('takes nothing that was added meanwhile for a reorder that never arrived', async () => {
  await start();
  await BasketService.addItemToBasket(paracetamol);
  const { orderid = '' } = await order();
  await countIs(0);
  await control.fault({ path: '/api/medicine/basket/reorder/', status: 'drop', delay: 300 });
  const lost = expect(BasketService.reorder(orderid)).rejects.toBeDefined();
  await BasketService.addItemToBasket({ name: 'Syrup' });
  await lost;
  // On two screens at once.
  await Promise.all([BasketService.reorder(orderid), BasketService.reorder(orderid)]);
  expect(pharmacy().quantityNonPrescription).toEqual({ _1001_: 1, __Syrup: 1 });
});

it('adds no second piece of what the basket lacked only because it was old', async () => {
  await start();
  await BasketService.addItemToBasket(paracetamol);
  store.dispatch(Pharmacy.doubtBasket());
  await BasketService.addItemToBasket(paracetamol);
  expect(pharmacy().quantityNonPrescription).toEqual({ _1001_: 1 });
});

it('orders nothing before a reorder has come, which the patient hasn’t seen', async () => {
  await start();
  await BasketService.addItemToBasket(paracetamol);
  const { orderid = '' } = await order();
  await BasketService.addItemToBasket(paracetamol);
  const seen = (await BasketService.getBasket()).basket;
  await control.fault({ path: '/api/medicine/basket/reorder/', delay: 500 });
  void BasketService.reorder(orderid);
  await expect(BasketService.checkout(delivery, seen)).rejects.toBe('changed');
});

it('shows an ordered basket as empty before it can be read, and asks about the same medicines in a new one', async () => {
  mockAsk.mockResolvedValueOnce(true);
  await start();
  await BasketService.addItemToBasket(paracetamol);
  await control.fault({ path: '/api/medicine/basket/checkout', status: 'lost' });
  await control.fault({ path: '/api/medicine/account/orders', status: 400 });
  await expect(order()).rejects.toBeDefined();
  await BasketService.getBasket();
  await BasketService.addItemToBasket(paracetamol);
  await order();
  expect(pharmacy().basketCount).toBe(0);
  expect(mockAsk).toHaveBeenCalledWith('arrived');
});

it('takes no prescription under the patient record of somebody else', async () => {
  const { token } = (await control.newAccount()).records.own;
  const file = await start();
  await expect(BasketService.addPrescription({ ...file, token })).rejects.toBeDefined();
  const { prescriptionid = '' } = await BasketService.addPrescription(file, false);
  await expect(BasketService.updatePrescription(prescriptionid, { token })).rejects.toBeDefined();
});

it.each<[string, () => Promise<unknown>, object?]>([
  ['a refused fetch', BasketService.getBasket, { body: { result: 0, basket: {} }, status: 200 }],
  ['a reply with something else', BasketService.getBasket, { body: { result: 1, basket: [] }, status: 200 }],
  ['a lost checkout', () => order(), { path: '/api/medicine/basket/checkout', status: 'drop' }],
  ['a checkout with an unknown partner', () => order({ ...delivery, partnercode: 'nobody' })],
  ['the change of an unknown prescription', () => BasketService.updatePrescription('gone', { remarks: 'x' })],
  ['an id that leads elsewhere', () => BasketService.removeItem('..')],
  ['the file of somebody else', () => BasketService.addPrescription({ uploadid: 'theirs.pdf' })],
])('changes nothing after %s', async (_, call, fault = undefined) => {
  await start();
  await BasketService.addItemToBasket(paracetamol);
  await BasketService.getBasket();
  const before = pharmacy().basket;
  if (fault) await control.fault({ ...fault });
  await expect(call()).rejects.toBeDefined();
  expect(pharmacy().basket).toBe(before);
  await waitFor(async () => expect(await events('error_logging')).toHaveLength(1));
  expect(await events('order_meds')).toEqual([]);
});

it('tells refused coupons apart at the checkout', async () => {
  const file = await start();
  await BasketService.addPrescription({ ...file, coupons: [{ couponid: 'invented' }] }, false);
  await expect(order()).rejects.toBe('coupon');
});

describe('the way from a prescription into the basket', () => {
  async function follow(options: object) {
    const show = jest.spyOn(SnackbarContextProvider, 'show').mockClear();
    const navigation = { navigate: jest.fn() };
    const outcome = await addPrescriptionPharmacyFlow({ ...options, navigation });
    return { outcome, opened: navigation.navigate.mock.calls, said: show.mock.calls.map(([{ message }]) => message) };
  }

  it('adds every line, and only once', async () => {
    const file = await start();
    const coupons = [
      { couponid: 'good', status: 'issued' },
      { couponid: 'used', status: 'redeemed' },
    ];
    const { outcome, opened, said } = await follow({ ...file, coupons });
    expect([opened, said]).toEqual([[['Pharmacy/Basket', { prescriptionID: outcome }]], []]);
    expect(pharmacy().basket.prescriptions).toMatchObject([
      {
        prescriptionid: outcome,
        coupons: [{ couponid: 'good' }],
        items: [
          { name: 'Ginhawa Losartan', quantity: 30 },
          { quantity: 30 },
          { name: 'Metformin Tablet 500 mg', quantity: 60 },
        ],
      },
    ]);

    expect(await follow({ ...file, overrideSuccess: true })).toEqual({
      outcome: '',
      opened: [],
      said: ['Prescription is already in the basket.'],
    });
  });

  it('fills in the lines of one that stands there without them', async () => {
    const file = await start();
    await BasketService.addPrescription(file, false);
    expect(await follow(file)).toMatchObject({ outcome: expect.stringMatching(/./), said: [] });
    await BasketService.getBasket();
    expect(pharmacy().basket.prescriptions).toMatchObject([{ items: [{}, {}, {}] }]);
  });

  it('never takes it for a whole file while its lines are unknown', async () => {
    const file = await start();
    await BasketService.getBasket();
    await control.fault({ path: '/api/medicine/basket', method: 'GET', status: 500 });
    expect(await follow(file)).toMatchObject({ outcome: expect.stringMatching(/./), said: [] });
    expect(pharmacy().basket.prescriptions).toEqual([]);
  });

  it('gets there although every call is lost once', async () => {
    const file = await start();
    const address = '/api/medicine/account/prescriptionbreakdown/';
    await control.fault({ path: address, status: 'drop' });
    await control.fault({ path: '/api/medicine/basket', method: 'GET', status: 'drop' });
    await control.fault({ path: '/api/medicine/basket/prescription', status: 'drop' });
    await control.fault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 'lost' });
    await control.fault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 'drop' });
    expect(await follow(file)).toMatchObject({ outcome: expect.stringMatching(/./), said: [] });
    expect(pharmacy().basket.prescriptions).toMatchObject([{ items: [{ quantity: 30 }, { quantity: 30 }, {}] }]);
    await waitFor(async () => expect(await events('add_to_cart')).toHaveLength(3));
  }, 20_000);

  it('orders whole pieces: one where the doctor wrote no number, and the sum of what was written twice', async () => {
    const file = await start();
    const syrup = { name: 'Syrup', quantity: 0 };
    const data = [syrup, { name: 'Prednisone', quantity: 10 }, { name: 'Prednisone', quantity: 4.5 }];
    await control.fault({ status: 200, body: { result: 1, prescription: { data } } });
    await follow(file);
    await BasketService.getBasket();
    const items = [{ name: 'Syrup', quantity: 1 }, { quantity: 15 }];
    expect(pharmacy().basket.prescriptions).toMatchObject([{ items }]);
    // By this the patient can restore it.
    expect(pharmacy().breakdown[file.uploadid]).toMatchObject(items);
  });

  it('orders a file of which no lines are known', async () => {
    const file = await start();
    await control.fault({ status: 200, body: { result: 1, prescription: { data: {} } } });
    expect(await follow(file)).toMatchObject({ outcome: expect.stringMatching(/./), said: [] });
    expect(pharmacy().basket.prescriptions).toMatchObject([{ items: [] }]);
  });

  const lines = '/api/medicine/basket/prescription/';
  it.each([
    ['/api/medicine/account/prescriptionbreakdown/', 1, 'Failed to get prescription details'],
    [
      '/api/medicine/basket/prescription',
      1,
      'An error occurred. Kindly check if this prescription is already in your basket.',
    ],
    [lines, 3, 'An error occurred when pre-populating prescription items.'],
  ])('says so when %s is refused %d times', async (path, times, message) => {
    const file = await start();
    await control.fault({ path, times, status: 400 });
    expect(await follow(file)).toEqual({ outcome: undefined, opened: [], said: [message] });
  });

  it('has the basket name what is missing, also if the app is closed on the way', async () => {
    const file = await start();
    await control.fault({ path: lines, times: 2, status: 400, delay: 300 });
    const end = follow(file);
    await waitFor(() => expect(pharmacy().awaitedItems).toHaveLength(3));
    expect(await end).toMatchObject({ outcome: expect.stringMatching(/./), said: [] });
    expect(pharmacy().awaitedItems).toMatchObject([{ quantity: 30 }, { quantity: 30 }]);
  });

  it('opens the pharmacy for a file of no patient record', async () => {
    const navigation = { navigate: jest.fn() };
    await addPrescriptionPharmacyFlow({ uploadid: 'own.pdf', navigation });
    expect(navigation.navigate.mock.calls).toEqual([['Pharmacy/PharmacyLanding']]);
  });
});
