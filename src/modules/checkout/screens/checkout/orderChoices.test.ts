import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { AddressBook } from '@/modules/orders/addressBook/slice';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { Delivery } from '@/modules/orders/deliverySlice';
import { Profile } from '@/modules/profiles/slice';

import { beginCheckout, selectIDCards } from './orderChoices';

type Prescription = { uploadid: string; token?: string };

// No patients are loaded, so each token also serves as the patient's name. The account's owner is "mother".
const createPrescription = (token: string, uploadid = `file of ${token}`): Prescription => ({ token, uploadid });
const createPhoto = (uploadid: string): Prescription => ({ uploadid });

type OrderFields = { day: number; lastname: string; discountID?: string; prescriptions?: Prescription[] };

const createOrder = ({ day, lastname, discountID, prescriptions }: OrderFields) => ({
  ordertype: 'medicine',
  daterequested: `2031-05-0${day}T02:00:00.000Z`,
  firstname: 'Liza',
  lastname,
  prescriptions,
  ids: discountID ? [{ setid: discountID, setname: discountID, ids: [] }] : [],
});

const placedOrders = [
  { day: 1, lastname: 'Reyes', discountID: 'Liza', prescriptions: [] },
  { day: 2, lastname: 'Reyes', discountID: 'Liza', prescriptions: [createPrescription('mother')] },
  { day: 3, lastname: 'Reyes', discountID: 'Eduardo', prescriptions: [createPrescription('father')] },
  { day: 4, lastname: 'Santos', discountID: 'Eduardo', prescriptions: [createPhoto('his')] },
  { day: 5, lastname: 'Cruz', discountID: 'Lourdes', prescriptions: [createPrescription('mother')] },
  { day: 6, lastname: 'Reyes', discountID: 'deleted', prescriptions: [createPrescription('aunt')] },
  { day: 7, lastname: 'Reyes', discountID: 'renamed', prescriptions: [createPrescription('uncle')] },
  { day: 8, lastname: 'Reyes', prescriptions: [createPrescription('son')] },
  // The patients of this order are unknown.
  { day: 9, lastname: 'Reyes', discountID: 'Eduardo' },
  { day: 1, lastname: 'Reyes', discountID: 'Liza', prescriptions: [createPrescription('son')] },
].map(createOrder);

const createIDSet = (_id: string, name = _id) => ({ _id, name, profileid: 'all', idtype: 'sc' as const, ids: [] });

beforeEach(() => {
  store.dispatch({ type: 'system/reset' });
  store.dispatch(ActionCreators.Account.updateAccountDetails({ firstname: 'mother' }));
  const idSets = [createIDSet('Liza'), createIDSet('Eduardo'), createIDSet('Lourdes'), createIDSet('renamed', 'Sofia')];
  store.dispatch(Profile.updateIDSets(idSets));
  store.dispatch(Delivery.updateOrdersAll({ data: placedOrders }));
});

type Basket = { prescriptions: (Prescription & { prescriptionid: string })[]; hasOtherItems?: boolean };

function fillBasket({ prescriptions, hasOtherItems = false }: Basket) {
  const basket = {
    prescriptions: prescriptions.map((prescription) => ({ ...prescription, items: [] })),
    nonprescription: hasOtherItems ? [{ name: 'Paracetamol' }] : [],
  };
  store.dispatch(Pharmacy.setBasket(basket));
}

const getSuggestedIDs = () => selectIDCards(store.getState()).map(({ idsetid }) => idsetid);

it.each([
  ['her own prescription', 'Liza Reyes', [createPrescription('mother', 'new')], ['Liza']],
  ['her father’s prescription', 'Liza Reyes', [createPrescription('father')], ['Eduardo']],
  ['her child’s prescription', 'Liza Reyes', [createPrescription('daughter')], []],
  [
    'her own and her child’s prescription',
    'Liza Reyes',
    [createPrescription('mother'), createPrescription('daughter')],
    ['Liza'],
  ],
  ['items without a prescription', 'Liza Reyes', [], ['Liza']],
  ['a new photo of a prescription', 'Liza Santos', [createPhoto('new')], ['Eduardo']],
  ['her own prescription and another contact person', 'Liza Cruz', [createPrescription('mother')], ['Lourdes']],
  ['items without a prescription and another contact person', 'Liza Cruz', [], ['Lourdes']],
  ['her father’s prescription and another contact person', 'Liza Cruz', [createPrescription('father')], []],
  ['a patient whose ID was deleted', 'Liza Reyes', [createPrescription('aunt')], []],
  ['a patient whose ID now belongs to someone else', 'Liza Reyes', [createPrescription('uncle')], []],
  ['a patient whose last order had no ID', 'Liza Reyes', [createPrescription('son')], []],
])('suggests only discount IDs of the same patient for %s', (_order, contactperson, prescriptions, expectedIDs) => {
  store.dispatch(AddressBook.saveEntries({ data: [{ _id: 'a', contactperson }], lastUpdated: '' }));
  store.dispatch(Pharmacy.setCheckoutCache({ address: 'a' }));
  fillBasket({
    prescriptions: prescriptions.map((prescription) => ({ ...prescription, prescriptionid: prescription.uploadid })),
  });
  expect(getSuggestedIDs()).toEqual(expectedIDs);
});

it('keeps the selected discount ID for a better photo of the same prescription, but not for another one', () => {
  fillBasket({ prescriptions: [{ prescriptionid: 'his', uploadid: 'blurred' }] });
  // The state saved by the previous release has no `photos`.
  store.dispatch(Pharmacy.setCheckoutCache({ tokens: [], ids: [{ profileid: 'all', idsetid: 'Eduardo' }] }));
  beginCheckout();
  fillBasket({ prescriptions: [{ prescriptionid: 'his', uploadid: 'sharp' }] });
  beginCheckout();
  expect(getSuggestedIDs()).toEqual(['Eduardo']);
  fillBasket({ prescriptions: [{ prescriptionid: 'hers', uploadid: 'other' }] });
  beginCheckout();
  expect(getSuggestedIDs()).toEqual([]);
});

it.each([
  ['another page', [{ prescriptionid: 'first', uploadid: 'first' }]],
  ['a doctor’s prescription', [{ prescriptionid: 'first', ...createPrescription('mother') }]],
  ['items without a prescription', []],
])('keeps the selected discount ID if a photo is removed and the basket still has %s', (_rest, otherPrescriptions) => {
  const hasOtherItems = !otherPrescriptions.length;
  const removedPhoto = { prescriptionid: 'blurred', uploadid: 'blurred' };
  fillBasket({ prescriptions: [...otherPrescriptions, removedPhoto], hasOtherItems });
  beginCheckout();
  store.dispatch(Pharmacy.setCheckoutCache({ ids: [{ profileid: 'all', idsetid: 'Eduardo' }] }));
  fillBasket({ prescriptions: otherPrescriptions, hasOtherItems });
  beginCheckout();
  expect(getSuggestedIDs()).toEqual(['Eduardo']);
});
