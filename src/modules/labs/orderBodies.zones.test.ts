/*
 * Checks the order data sent to the laboratory where Philippine and UTC dates differ, for
 * walk-ins, bookings at home and express bookings. The Philippines are eight hours ahead of UTC,
 * so a local midnight falls at 16:00 UTC on the previous day. Small builders turn plain values
 * into form fields, and each test overrides only the values that it is about.
 */
import { toInstant } from '@/core/dates/instants';
import type { FormData } from '@/modules/forms/fieldKit/types';
import type { FormItems } from '@/modules/forms/types';

import { expressPayloadOf } from './express/expressForm';
import { bookingPayloadOf } from './homeService/bookingPayload';
import { getNextOkDate } from './orderBodies';

/**
 * For example, `{ birthdate: '2000-01-01' }` becomes `{ birthdate: { id: 'birthdate', value:
 * '2000-01-01' } }`.
 */
const fields = (values: object) =>
  Object.fromEntries(Object.entries(values).map(([id, value]) => [id, { id, value }])) as FormItems & FormData;
const picture = (uploadid: string) => [{ uploadid }];

// From 16:00 UTC on, the step to the next open day is taken twice. Friday at 17:00 UTC first gives
// Saturday, and then Monday, because a step from Saturday skips Sunday. Saturday at 16:00 UTC
// gives Monday, then Tuesday. The expected 02:00 UTC is ten in the Philippine morning.
test.each([
  ['a Saturday', '2025-03-08T10:00Z', '2025-03-10'],
  ['a Wednesday night', '2025-03-05T20:00Z', '2025-03-07'],
  ['a Friday night', '2025-03-07T17:00Z', '2025-03-10'],
  ['a Saturday night', '2025-03-08T16:00Z', '2025-03-11'],
])('a walk-in sent on %s is expected on the next day that the laboratory takes', (_, now, day) => {
  expect(getNextOkDate(toInstant(now))).toBe(Date.parse(`${day}T02:00Z`));
});

describe('a booking at home', () => {
  const cbc = { id: 'cbc', testId: 'cbc', name: 'CBC', title: 'CBC', price: 280 };
  const bookingOf = (patient: object, contactperson = '') => {
    const data = fields({ firstname: 'Mia ', lastname: 'Dela Cruz', birthdate: '2000-01-01', ...patient });
    const extraInfo = { timeBlock: { id: '2', description: '8AM - 10AM' } };
    // Written out in full because `fields` sets only an id and a value, and the time block travels
    // in `extraInfo`.
    const preferredDate = { id: 'preferredDate', type: 'date', value: '2025-03-10', extraInfo } as const;
    return bookingPayloadOf({ ...fields({ contactperson, patients: [{ id: '1', data }] }), preferredDate }, { cbc });
  };

  test('has Philippine midnights, and a line for each lab request after the tests', () => {
    const booking = bookingOf({ testid: ['cbc'], labrequests: [{ uploadid: 'a', token: 't' }, { uploadid: 'b' }] });
    expect(booking).toMatchObject({ timeOfAppointment: Date.parse('2025-03-09T16:00Z'), timeslotid: '2' });
    expect(booking.orderData[0]).toMatchObject({
      birthdate: '1999-12-31T16:00:00.000Z',
      orderData: [cbc, { testId: '1234' }, { testId: '1234' }],
      prescriptions: [
        { source: 'brv', token: 't' },
        { source: 'custom', token: undefined },
      ],
    });
  });

  // The first contact person has the patient's own name, and the patient's division into names is
  // expected. Taking the last word as the last name, as `namesOf` does, would give "Mia Dela" and
  // "Cruz". The other two cases follow that rule, and a single word becomes the last name.
  test.each([
    ['Mia Dela Cruz', 'Mia', 'Dela Cruz'],
    ['Jose Maria Reyes', 'Jose Maria', 'Reyes'],
    ['Jose', '', 'Jose'],
  ])('names the contact person %s', (contactperson, firstname, lastname) => {
    expect(bookingOf({}, contactperson)).toMatchObject({ firstname, lastname });
  });

  // The card is attached in all three cases. It is sent for the patient born in 1950 and for the
  // one marked as PWD, but not for the default patient, born in 2000, with an empty `isPWD`.
  test.each([
    [{ birthdate: '1950-01-01' }, ['card']],
    [{ isPWD: [{ id: 'isPWD' }] }, ['card']],
    [{ isPWD: [] }, []],
  ])('sends an ID only while its field shows: %j', (patient, ids) => {
    expect(bookingOf({ id: picture('card'), ...patient }).orderData[0]?.ids).toEqual(ids);
  });
});

describe('an express booking', () => {
  const bookingOf = (patient: object) =>
    expressPayloadOf({
      patients: { value: [{ formData: fields(patient) }] },
      dateAndTime: { value: '2025-03-10', extraInfo: { timeBlock: { description: '08:00 AM' } } },
    });

  test.each([
    ['1950-03-20', 'senior'],
    ['1990-03-20', 'pwd'],
  ])('for somebody born on %s has Philippine times and the ID that shows', (dateOfBirth, id) => {
    // Both IDs are attached, but only the one that fits the patient's age is expected. 08:00 AM
    // becomes 00:00 UTC on the same day, while midnight on the 20th becomes 16:00 UTC on the 19th.
    expect(bookingOf({ dateOfBirth, scID: picture('senior'), pwdID: picture('pwd') })).toMatchObject({
      timeOfAppointment: Date.parse('2025-03-10T00:00Z'),
      orderData: [{ ids: [id], birthdate: `${dateOfBirth.slice(0, 8)}19T16:00:00.000Z` }],
    });
  });

  test('names each doctor once, and leaves removed tests out', () => {
    const request = (doctorid: string, tests: object[]) => ({
      __itemType: 'labRequest',
      labRequestBreakdown: { doctorid, doctorname: 'Reyes', tests },
    });
    const labTestsAndRequests = [
      request('7', [{ name: 'CBC' }, { name: 'TSH', removed: true }]),
      request('7', []),
      request('doctor1', []),
      request('', []),
      { __itemType: 'customAttachment' },
    ];
    // There is one prescription for each of the five items, in their order, even for those without
    // tests. The doctors are a separate list: "7" appears once, as a number, "doctor1" stays text,
    // and the empty id is left out.
    expect(bookingOf({ labTestsAndRequests }).orderData[0]).toMatchObject({
      prescriptions: [[{ name: 'CBC' }], [], [], [], undefined].map((orderData) => ({ orderData })),
      referringDoctors: [7, 'doctor1'].map((doctorid) => ({ doctorid, doctorname: 'Reyes', hpdoctorcode: null })),
    });
  });
});
