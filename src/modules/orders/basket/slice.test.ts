import type { Action } from '@/core/store/reducerOf';

import { Pharmacy } from './actions';
import { computeItems, getFinalNamesForItem, getLineKey, getPharmacyProductImageURI, needsPrescription } from './items';
import { medicineProfile } from './replies';
import { type PharmacyState, pharmacyReducer } from './slice';

const syrup = { itemid: 'a', name: 'Syrup', quantity: 2 };
const items = [syrup, { ...syrup, itemid: 'b', quantity: 5 }, { itemid: 'c', catalogid: '77' }];
const fetched = Pharmacy.setBasket({
  nonprescription: [{ itemid: 'd', name: 'proto__', quantity: 3 }],
  prescriptions: [
    { prescriptionid: 'RX1', items, coupons: [{ couponid: 'one' }, { couponid: 'two' }] },
    { prescriptionid: 'RX2', items: [] },
  ],
});
const after = (...actions: Action[]) =>
  actions.reduce<PharmacyState>(pharmacyReducer, pharmacyReducer(undefined, fetched));
const inRX1 = { prescriptionID: 'RX1' };

it('counts lines and whole files, and changes one of two lines of the same name', () => {
  const state = after(Pharmacy.updateBasketItemQuantity({ ...inRX1, basketItemID: 'a', quantity: 9 }));
  expect(state.basketCount).toBe(5);
  expect(state.basket.prescriptions[0]?.items).toMatchObject([{ quantity: 9 }, { quantity: 5 }, {}]);
  expect(state.basket_itemInfo.a?.quantity).toBe(9);
  expect(Object.entries(state.quantityNonPrescription)).toEqual([['__proto__', 3]]);
});

it('keeps the choice of coupons through a refresh, until they are removed', () => {
  const chosen = (state: PharmacyState) => state.coupons.RX1?.map(({ selected }) => selected);
  const off = Pharmacy.toggleCoupon({ ...inRX1, couponID: 'one' });
  expect(chosen(after(off, fetched))).toEqual([false, true]);
  expect(chosen(after(off, Pharmacy.removeCoupon(inRX1), fetched))).toEqual([true, true]);
});

it('edits a copy of the lines, each by itself', () => {
  const state = after(
    Pharmacy.createTempPrescriptionItems({ ...inRX1, items }),
    Pharmacy.removeItemFromTempPrescriptionItems({ ...inRX1, key: getLineKey(syrup, 'RX1') }),
    Pharmacy.addItemToTempPrescriptionItems({ ...inRX1, product: { profileid: '1043', maxprice: 12.5 } }),
    Pharmacy.updateQuantityOfTempPrescriptionItem({ ...inRX1, key: 'RX1_77_', quantity: 4 }),
  );
  expect(state.tempPrescriptionItems.RX1).toMatchObject([{ itemid: 'b' }, { itemid: 'c' }, { profileid: '1043' }]);
  expect(state.tempPrescriptionItemsQuantity.RX1).toEqual({ RX1__Syrup_b: 5, RX1_77_: 4, RX1_1043_: 1 });
  expect(state.basket).toEqual(after().basket);
  expect(computeItems(state.tempPrescriptionItems.RX1)).toEqual({ total: 12.5, hasNullPrice: true });
});

it.each([
  Pharmacy.toggleCoupon({ prescriptionID: 'RX2', couponID: 'one' }),
  Pharmacy.updateBasketItemQuantity({ basketItemID: 'gone', quantity: 1 }),
  Pharmacy.addItemToTempPrescriptionItems({ ...inRX1, product: {} }),
])('ignores $type for what is not there', (action) => {
  const state = after();
  expect(pharmacyReducer(state, action)).toBe(state);
});

const losartan = { profileid: '1', brandname: 'Losartan', genericname: 'Losartan Potassium' };

it.each([
  [losartan, 'Losartan Potassium', 'Losartan'],
  [{ ...losartan, dosage: '50 mg' }, 'Losartan 50 mg', 'Losartan Potassium'],
  [{ profileid: '1', name: 'Plain', genericname: 'Other', newdosage: '5 mg' }, 'Plain 5 mg', 'Other'],
  [{ name: 'Typed', dosage: '5 mg' }, 'Typed', undefined],
])('names %j', (item, title, subtitle) => {
  expect(getFinalNamesForItem(item)).toEqual({ title, subtitle });
});

it('finds a picture only in its own block of information', () => {
  const block = (infoid: number, ...images: string[]) => ({ infoid, details: images.map((image) => ({ image })) });
  expect(getPharmacyProductImageURI([block(12, 'leaflet'), block(33, 'box')])).toBe('box');
  expect(getPharmacyProductImageURI([block(12, 'leaflet'), block(33)])).toBeNull();
});

it('sells without a prescription only what the catalogue marks so, and what was typed', () => {
  const needs = (isRx: unknown) => needsPrescription(medicineProfile({ profileid: 1043, isRx }));
  expect([0, '0', false].map(needs)).toEqual([false, false, false]);
  expect([1, true, null, undefined].map(needs)).toEqual([true, true, true, true]);
  expect([undefined, { name: 'Syrup' }].map(needsPrescription)).toEqual([false, false]);
});
