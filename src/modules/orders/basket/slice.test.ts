import type { Action } from '@/core/store/createReducer';

import { Pharmacy } from './actions';
import { computeItems, getFinalNamesForItem, getItemKey, getPharmacyProductImageURI, needsPrescription } from './items';
import { medicineProfileSchema } from './schemas';
import { type PharmacyState, pharmacyReducer } from './slice';

const syrup = { itemid: 'a', name: 'Syrup', quantity: 2 };
const items = [syrup, { ...syrup, itemid: 'b', quantity: 5 }, { itemid: 'c', catalogid: '77' }];
const setFetchedBasket = Pharmacy.setBasket({
  nonprescription: [{ itemid: 'd', name: 'proto__', quantity: 3 }],
  prescriptions: [
    { prescriptionid: 'RX1', items, coupons: [{ couponid: 'one' }, { couponid: 'two' }] },
    { prescriptionid: 'RX2', items: [] },
  ],
});
const reduceActions = (...actions: Action[]) =>
  actions.reduce<PharmacyState>(pharmacyReducer, pharmacyReducer(undefined, setFetchedBasket));
const rx1 = { prescriptionID: 'RX1' };

it('counts items and whole files, and updates only one of two items with the same name', () => {
  const state = reduceActions(Pharmacy.updateBasketItemQuantity({ ...rx1, basketItemID: 'a', quantity: 9 }));
  expect(state.basketCount).toBe(5);
  expect(state.basket.prescriptions[0]?.items).toMatchObject([{ quantity: 9 }, { quantity: 5 }, {}]);
  expect(state.basket_itemInfo.a?.quantity).toBe(9);
  expect(Object.entries(state.quantityNonPrescription)).toEqual([['__proto__', 3]]);
});

it('keeps deselected coupons after a refresh, until the coupons are removed', () => {
  const getSelection = (state: PharmacyState) => state.coupons.RX1?.map(({ selected }) => selected);
  const deselectFirst = Pharmacy.toggleCoupon({ ...rx1, couponID: 'one' });
  expect(getSelection(reduceActions(deselectFirst, setFetchedBasket))).toEqual([false, true]);
  const removeCoupons = Pharmacy.removeCoupon(rx1);
  expect(getSelection(reduceActions(deselectFirst, removeCoupons, setFetchedBasket))).toEqual([true, true]);
});

it('edits a copy of the items, and leaves the basket unchanged', () => {
  const state = reduceActions(
    Pharmacy.createTempPrescriptionItems({ ...rx1, items }),
    Pharmacy.removeItemFromTempPrescriptionItems({ ...rx1, key: getItemKey(syrup, 'RX1') }),
    Pharmacy.addItemToTempPrescriptionItems({ ...rx1, product: { profileid: '1043', maxprice: 12.5 } }),
    Pharmacy.updateQuantityOfTempPrescriptionItem({ ...rx1, key: 'RX1_77_', quantity: 4 }),
  );
  expect(state.tempPrescriptionItems.RX1).toMatchObject([{ itemid: 'b' }, { itemid: 'c' }, { profileid: '1043' }]);
  expect(state.tempPrescriptionItemsQuantity.RX1).toEqual({ RX1__Syrup_b: 5, RX1_77_: 4, RX1_1043_: 1 });
  expect(state.basket).toEqual(reduceActions().basket);
  expect(computeItems(state.tempPrescriptionItems.RX1)).toEqual({ total: 12.5, hasNullPrice: true });
});

it.each([
  Pharmacy.toggleCoupon({ prescriptionID: 'RX2', couponID: 'one' }),
  Pharmacy.updateBasketItemQuantity({ basketItemID: 'gone', quantity: 1 }),
  Pharmacy.addItemToTempPrescriptionItems({ ...rx1, product: {} }),
])('ignores $type for a missing coupon, item or copy', (action) => {
  const state = reduceActions();
  expect(pharmacyReducer(state, action)).toBe(state);
});

const losartan = { profileid: '1', brandname: 'Losartan', genericname: 'Losartan Potassium' };

it.each([
  [losartan, 'Losartan Potassium', 'Losartan'],
  [{ ...losartan, dosage: '50 mg' }, 'Losartan 50 mg', 'Losartan Potassium'],
  [{ profileid: '1', name: 'Plain', genericname: 'Other', newdosage: '5 mg' }, 'Plain 5 mg', 'Other'],
  [{ name: 'Typed', dosage: '5 mg' }, 'Typed', undefined],
])('splits the names of %j into title and subtitle', (item, title, subtitle) => {
  expect(getFinalNamesForItem(item)).toEqual({ title, subtitle });
});

it('uses only the picture from the picture information', () => {
  const createInfo = (infoid: number, ...images: string[]) => ({ infoid, details: images.map((image) => ({ image })) });
  expect(getPharmacyProductImageURI([createInfo(12, 'leaflet'), createInfo(33, 'box')])).toBe('box');
  expect(getPharmacyProductImageURI([createInfo(12, 'leaflet'), createInfo(33)])).toBeNull();
});

it('requires a prescription unless the catalogue says otherwise or the patient typed the item', () => {
  const productNeedsPrescription = (isRx: unknown) =>
    needsPrescription(medicineProfileSchema({ profileid: 1043, isRx }));
  expect([0, '0', false].map(productNeedsPrescription)).toEqual([false, false, false]);
  expect([1, true, null, undefined].map(productNeedsPrescription)).toEqual([true, true, true, true]);
  expect([undefined, { name: 'Syrup' }].map(needsPrescription)).toEqual([false, false]);
});
