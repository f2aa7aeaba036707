import { addressCombiner, addressCombinerV2, cityFix } from './addressText';

it.each([
  ['Pasig ', '\nPasig'],
  [{ name: 'Quezon City', region: '' }, '\nQuezon City'],
  [{ name: ' Pasig', region: 'NCR' }, '\nPasig\nNCR'],
  [undefined, ''],
])('puts the city %j on its own lines', (city, text) => {
  expect(cityFix(city)).toBe(text);
});

it('formats an address on several lines or on one', () => {
  const address = { roomnumber: 'Unit 5', street: 'Main St,', city: '\nPasig\nNCR' };
  expect(addressCombiner({ ...address, buildingname: '', province: 'Rizal' })).toBe(
    'Unit 5\nMain St,\nPasig\nNCR\nRizal',
  );
  expect(addressCombinerV2(address)).toBe('Unit 5 Main St, Pasig, NCR');
});
