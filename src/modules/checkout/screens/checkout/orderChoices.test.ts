import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { AddressBook } from '@/modules/orders/addressBook/slice';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { Delivery } from '@/modules/orders/deliverySlice';
import { Profile } from '@/modules/profiles/slice';

import { beginCheckout, selectDiscountIDs } from './orderChoices';

const by = (token: string, uploadid = `file of ${token}`) => ({ token, uploadid });
const photo = (uploadid: string) => ({ uploadid });

const order = (day: number, lastname: string, setid: string | undefined, ...prescriptions: object[]) => ({
  ordertype: 'medicine',
  daterequested: `2031-05-0${day}T02:00:00.000Z`,
  firstname: 'Liza',
  lastname,
  prescriptions,
  ids: setid ? [{ setid, setname: setid, ids: [] }] : [],
});

const orders = [
  order(1, 'Reyes', 'Liza'),
  order(2, 'Reyes', 'Liza', by('mother')),
  order(3, 'Reyes', 'Eduardo', by('father')),
  order(4, 'Santos', 'Eduardo', photo('his')),
  order(5, 'Cruz', 'Lourdes', by('mother')),
  order(6, 'Reyes', 'deleted', by('aunt')),
  order(7, 'Reyes', 'renamed', by('uncle')),
  order(8, 'Reyes', undefined, by('son')),
  // Nobody knows yet for whom.
  { ...order(9, 'Reyes', 'Eduardo'), prescriptions: undefined },
  order(1, 'Reyes', 'Liza', by('son')),
];

beforeEach(() => {
  store.dispatch({ type: 'system/reset' });
  store.dispatch(ActionCreators.Account.updateAccountDetails({ firstname: 'mother' }));
  const set = (_id: string, name = _id) => ({ _id, name, profileid: 'all', idtype: 'sc' as const, ids: [] });
  store.dispatch(Profile.updateIDSets([set('Liza'), set('Eduardo'), set('Lourdes'), set('renamed', 'Sofia')]));
  store.dispatch(Delivery.updateOrdersAll({ data: orders }));
});

function fillBasket(prescriptions: { prescriptionid: string; uploadid: string; token?: string }[], hasOthers = false) {
  const nonprescription = hasOthers ? [{ name: 'Paracetamol' }] : [];
  store.dispatch(
    Pharmacy.setBasket({ prescriptions: prescriptions.map((one) => ({ ...one, items: [] })), nonprescription }),
  );
}
const offeredIDs = () => selectDiscountIDs(store.getState()).map(({ idsetid }) => idsetid);

it.each([
  ['her own again', 'Liza Reyes', [by('mother', 'new')], ['Liza']],
  ['her father’s', 'Liza Reyes', [by('father')], ['Eduardo']],
  ['her child’s', 'Liza Reyes', [by('daughter')], []],
  ['hers and her child’s', 'Liza Reyes', [by('mother'), by('daughter')], ['Liza']],
  ['what needs no prescription', 'Liza Reyes', [], ['Liza']],
  ['another photographed prescription', 'Liza Santos', [photo('new')], ['Eduardo']],
  ['her own, for another receiver', 'Liza Cruz', [by('mother')], ['Lourdes']],
  ['what needs no prescription, for another receiver', 'Liza Cruz', [], ['Lourdes']],
  ['her father’s, for another receiver', 'Liza Cruz', [by('father')], []],
  ['where the ID was deleted', 'Liza Reyes', [by('aunt')], []],
  ['where the ID is somebody else’s now', 'Liza Reyes', [by('uncle')], []],
  ['where the newest order had none', 'Liza Reyes', [by('son')], []],
])('offers a discount ID only to whose it was: %s', (_, contactperson, prescriptions, offered) => {
  store.dispatch(AddressBook.saveEntries({ data: [{ _id: 'a', contactperson }], lastUpdated: '' }));
  store.dispatch(Pharmacy.setCheckoutCache({ address: 'a' }));
  fillBasket(prescriptions.map((one) => ({ ...one, prescriptionid: one.uploadid })));
  expect(offeredIDs()).toEqual(offered);
});

it('keeps a chosen discount ID for a better photograph of the prescription, but not for another one', () => {
  fillBasket([{ prescriptionid: 'his', uploadid: 'blurred' }]);
  // The last release noted no patient for a photograph.
  store.dispatch(Pharmacy.setCheckoutCache({ tokens: [], ids: [{ profileid: 'all', idsetid: 'Eduardo' }] }));
  beginCheckout();
  fillBasket([{ prescriptionid: 'his', uploadid: 'sharp' }]);
  beginCheckout();
  expect(offeredIDs()).toEqual(['Eduardo']);
  fillBasket([{ prescriptionid: 'hers', uploadid: 'other' }]);
  beginCheckout();
  expect(offeredIDs()).toEqual([]);
});

it.each([
  ['another page', [{ prescriptionid: 'first', uploadid: 'first' }]],
  ['a doctor’s prescription', [{ prescriptionid: 'first', ...by('mother') }]],
  ['what needs none', []],
])('keeps what was chosen when a photographed prescription is taken out beside %s', (_, others) => {
  fillBasket([...others, { prescriptionid: 'blurred', uploadid: 'blurred' }], !others.length);
  beginCheckout();
  store.dispatch(Pharmacy.setCheckoutCache({ ids: [{ profileid: 'all', idsetid: 'Eduardo' }] }));
  fillBasket(others, !others.length);
  beginCheckout();
  expect(offeredIDs()).toEqual(['Eduardo']);
});
