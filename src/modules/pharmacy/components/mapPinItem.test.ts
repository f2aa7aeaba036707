import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { mapPinItem } from './mapPinItem';

const city = { name: 'Pasig' };

it.each([
  ['1 Rizal St', city, { search: '1 Rizal St Pasig' }],
  ['', city, undefined],
  ['1 Rizal St', null, undefined],
])('looks for a place only with street and city: %j, %j', (street, chosen, expected) => {
  const reject = jest.fn();
  const form = dataObjectCreator([
    { id: 'street', type: 'text', value: street },
    { id: 'city', type: 'listBoxV3', filterScreenProps: { dataType: 'Cities' }, value: chosen },
  ]);

  expect(mapPinItem('pin', 'street', () => true).precondition?.(form, reject)).toEqual(expected);
  expect(reject.mock.calls).toEqual(expected ? [] : [['Please enter a complete address first']]);
});
