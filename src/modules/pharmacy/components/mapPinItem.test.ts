import { dataObjectCreator } from '@/modules/forms/useFormItems';

import { createMapPinItem } from './mapPinItem';

const city = { name: 'Pasig' };

it.each([
  ['1 Rizal St', city, { search: '1 Rizal St Pasig' }],
  ['', city, undefined],
  ['1 Rizal St', null, undefined],
])('searches the map only if street and city are filled in: %j, %j', (street, selectedCity, searchParams) => {
  const reject = jest.fn();
  const form = dataObjectCreator([
    { id: 'street', type: 'text', value: street },
    { id: 'city', type: 'listBoxV3', filterScreenProps: { dataType: 'Cities' }, value: selectedCity },
  ]);

  expect(createMapPinItem('pin', 'street', () => true).precondition?.(form, reject)).toEqual(searchParams);
  expect(reject.mock.calls).toEqual(searchParams ? [] : [['Please enter a complete address first']]);
});
