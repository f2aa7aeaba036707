import { formatDiscountSummary } from '../../formatDiscountSummary';
import { addressValidator } from './addressValidator';
import { createCheckoutPayload } from './payload';
import { getTNCDataTypes } from './useTermsField';

const mobilenumber = '+639171234567';
const weightCoupons = [{ programid: '646e1989f12476befeccb52f' }];

it.each([
  [{ city: { name: 'Cebu City', province: 'Cebu' } }, [], ''],
  [{ city: { name: 'City Of Toledo', province: 'Cebu' } }, [], 'Unserviceable Area'],
  [{ city: { province: 'Laguna' } }, [], ''],
  [{ city: { province: 'Laguna' } }, weightCoupons, 'Unserviceable Area'],
  [{ city: { province: 'Laguna' }, mobilenumber: '+638171234567' }, [], expect.stringMatching(/^Mobile number/)],
  [{ city: { province: 'Laguna' }, mobilenumber: '+6391712345678' }, [], expect.stringMatching(/^Mobile number/)],
  [{}, [], 'This field is required'],
])('validates the address %j with the coupons %j', (address, coupons, errorMessage) => {
  const field = addressValidator({ _id: '1', mobilenumber, ...address }, 'didazedizu2', coupons);
  expect(field).toMatchObject({ valid: !errorMessage, errorMessage });
});

it.each([
  [' Maria de los Santos ', 'Maria de los', 'Santos'],
  ['Maria', 'Maria', 'Maria'],
  [undefined, '', ''],
])(
  'splits the contact person %j into first and last name, and sends no map link without a pin',
  (contactperson, firstname, lastname) => {
    const form = {
      discountIDs: {},
      coupons: {},
      tnc: { agreementsObj: {} },
      partnerObj: { value: { partnercode: 'x' } },
    };
    const payload = createCheckoutPayload({ ...form, address: { value: { _id: '1', contactperson } } }, []);
    expect(payload).toMatchObject({ firstname, lastname, googlemaplink: undefined, locationconfirmed: false });
    expect(payload).not.toHaveProperty('opt_in');
  },
);

it.each([
  [{ hasSaxenda: true, hasTryIt: true }, ['saxenda', 'saxendaWeighNow', 'tryit']],
  [{ hasTryIt: true }, ['tryit']],
  [{}, ['default']],
  [{ hasSaxenda: true, pharmacy: 'devudor' }, ['default']],
])('asks for the terms that match the order %j', (order, expectedTypes) => {
  expect(getTNCDataTypes({ pharmacy: 'didazedizu2', hasRedeemables: true, ...order })).toEqual(expectedTypes);
});

it.each([
  [{ sc: 0, pwd: 0 }, ''],
  [{ sc: 1, pwd: 2 }, '1 SC ID, 2 PWD IDs & Booklets'],
  [{ sc: 2, pwd: 2, files: 1 }, '2 SC, PWD, & Booklets'],
  [{ sc: 0, pwd: 0, files: 2 }, '2 Files'],
])('formats the summary of the IDs %j', (counts, summary) => {
  expect(formatDiscountSummary(counts)).toBe(summary);
});
