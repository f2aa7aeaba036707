import { formatDiscountSummary } from '../../formatDiscountSummary';
import { addressValidator } from './addressValidator';
import { createCheckoutPayload } from './payload';
import { getTNCDataTypes } from './useTermsField';

const mobilenumber = '+639171234567';
const weight = [{ programid: '646e1989f12476befeccb52f' }];

it.each([
  [{ city: { name: 'Cebu City', province: 'Cebu' } }, [], ''],
  [{ city: { name: 'City Of Toledo', province: 'Cebu' } }, [], 'Unserviceable Area'],
  [{ city: { province: 'Laguna' } }, [], ''],
  [{ city: { province: 'Laguna' } }, weight, 'Unserviceable Area'],
  [{ city: { province: 'Laguna' }, mobilenumber: '+638171234567' }, [], expect.stringMatching(/^Mobile number/)],
  [{ city: { province: 'Laguna' }, mobilenumber: '+6391712345678' }, [], expect.stringMatching(/^Mobile number/)],
  [{}, [], 'This field is required'],
])('judges the address %j with the coupons %j', (entry, coupons, errorMessage) => {
  const field = addressValidator({ _id: '1', mobilenumber, ...entry }, 'didazedizu2', coupons);
  expect(field).toMatchObject({ valid: !errorMessage, errorMessage });
});

it.each([
  [' Maria de los Santos ', 'Maria de los', 'Santos'],
  ['Maria', 'Maria', 'Maria'],
  [undefined, '', ''],
])('sends every word of the name %j, and no map link without a pin', (contactperson, firstname, lastname) => {
  const form = {
    discountIDs: {},
    coupons: {},
    tnc: { agreementsObj: {} },
    partnerObj: { value: { partnercode: 'x' } },
  };
  const payload = createCheckoutPayload({ ...form, address: { value: { _id: '1', contactperson } } }, []);
  expect(payload).toMatchObject({ firstname, lastname, googlemaplink: undefined, locationconfirmed: false });
  expect(payload).not.toHaveProperty('opt_in');
});

it.each([
  [{ hasSaxenda: true, hasTryIt: true }, ['saxenda', 'saxendaWeighNow', 'tryit']],
  [{ hasTryIt: true }, ['tryit']],
  [{}, ['default']],
  [{ hasSaxenda: true, pharmacy: 'devudor' }, ['default']],
])('finds the terms for %j', (order, types) => {
  expect(getTNCDataTypes({ pharmacy: 'didazedizu2', hasRedeemables: true, ...order })).toEqual(types);
});

it.each([
  [{ sc: 0, pwd: 0 }, ''],
  [{ sc: 1, pwd: 2 }, '1 SC ID, 2 PWD IDs & Booklets'],
  [{ sc: 2, pwd: 2, files: 1 }, '2 SC, PWD, & Booklets'],
  [{ sc: 0, pwd: 0, files: 2 }, '2 Files'],
])('sums up the IDs %j', (counts, text) => expect(formatDiscountSummary(counts)).toBe(text));
