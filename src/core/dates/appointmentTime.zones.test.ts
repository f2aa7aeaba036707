import { formatAppointmentDay, formatAppointmentTime, withTimezoneNote } from './philippineTime';

const [january, july] = ['2031-01-06T13:30:00Z', '2031-07-07T13:30:00Z'];

it('uses the current time zone of the phone if the date is unknown', () => {
  expect(withTimezoneNote('6AM - 8AM', '')).toBe(withTimezoneNote('6AM - 8AM'));
});

// The numbers are the minutes by which the phone's clock is behind UTC, in January and in July.
it.each([
  ['Manila', [-480, -480], january, '9:30\u00a0pm', 'Today'],
  ['Singapore and Perth', [-480, -480], july, '9:30\u00a0pm', 'Today'],
  ['New York', [300, 240], january, '9:30\u00a0pm (PH\u00a0time)', 'Mon, Jan 6, 2031'],
  ['New York, if it has no time', [300, 240], '', '', 'Today'],
  ['a place with Philippine time only in winter, in January', [-480, -540], january, '9:30\u00a0pm', 'Today'],
  [
    'a place with Philippine time only in winter, in July',
    [-480, -540],
    july,
    '9:30\u00a0pm (PH\u00a0time)',
    'Mon, Jul 7, 2031',
  ],
])('formats an appointment of today for a phone in %s', (_, offsets, appointmentTime, expectedTime, expectedDay) => {
  const [januaryOffset = 0, julyOffset = 0] = offsets;
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    return this.getUTCMonth() < 6 ? januaryOffset : julyOffset;
  });
  expect(formatAppointmentTime(appointmentTime)).toBe(expectedTime);
  expect(formatAppointmentDay(appointmentTime, 'Today')).toBe(expectedDay);
});
