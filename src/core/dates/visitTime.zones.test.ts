import { formatVisitDay, formatVisitTime, withTimezoneNote } from './philippineTime';

const [january, july] = ['2031-01-06T13:30:00Z', '2031-07-07T13:30:00Z'];

it('goes by today where the day is unknown', () => {
  expect(withTimezoneNote('6AM - 8AM', '')).toBe(withTimezoneNote('6AM - 8AM'));
});

// Phones by how many minutes their clock is behind UTC, in January and in July.
it.each([
  ['Manila', [-480, -480], january, '9:30\u00a0pm', 'Today'],
  ['Singapore and Perth', [-480, -480], july, '9:30\u00a0pm', 'Today'],
  ['New York', [300, 240], january, '9:30\u00a0pm (PH\u00a0time)', 'Mon, Jan 6, 2031'],
  ['New York, without an hour', [300, 240], '', '', 'Today'],
  ['a place with the same clock in winter', [-480, -540], january, '9:30\u00a0pm', 'Today'],
  ['that place in summer', [-480, -540], july, '9:30\u00a0pm (PH\u00a0time)', 'Mon, Jul 7, 2031'],
])('tells the hour of a visit of today in %s', (_, [winter = 0, summer = 0], visit, hour, day) => {
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    return this.getUTCMonth() < 6 ? winter : summer;
  });
  expect([formatVisitTime(visit), formatVisitDay(visit, 'Today')]).toEqual([hour, day]);
});
