/*
 * Checks that walk-ins and lab orders get the right times for the Philippines, which is eight
 * hours ahead of UTC, and that orders hold the right names, discount IDs, lab requests and
 * doctors. The order tests turn plain values into form fields, pass these through a local
 * `createOrder` helper to the payload function, and compare the parts of the result that matter.
 * Expected times are written in UTC, so a Philippine midnight appears as 16:00 on the previous
 * day.
 */
import { toInstant } from '@/core/dates/instants';
import type { FieldStates } from '@/modules/forms/fieldKit/types';
import type { FormItems } from '@/modules/forms/types';

import { createExpressPayload } from './express/expressForm';
import { createBookingPayload } from './homeService/bookingPayload';
import { getNextOkDate } from './orderFields';

/** Creates form fields with the given values, by their ids. */
const createFields = (values: object) => {
  // The id is both the key and a property of the field, so a lookup by name and a loop over the
  // fields both find it.
  const fields = Object.entries(values).map(([id, value]) => [id, { id, value }]);
  return Object.fromEntries(fields) as FormItems & FieldStates;
};
const createPictures = (uploadid: string) => [{ uploadid }];

// Saturday 10:00 UTC is still Saturday in the Philippines, so Sunday is skipped and Monday the
// 10th is next. From 16:00 UTC the Philippine date is a day ahead, so the next open day is taken
// twice: Friday 17:00 leads to Saturday and then, past Sunday, to Monday. The last row tests the
// exact boundary hour.
test.each([
  ['a Saturday', '2025-03-08T10:00Z', '2025-03-10'],
  ['a Wednesday night', '2025-03-05T20:00Z', '2025-03-07'],
  ['a Friday night', '2025-03-07T17:00Z', '2025-03-10'],
  ['a Saturday night', '2025-03-08T16:00Z', '2025-03-11'],
])('books a walk-in that is sent on %s for the next open day', (_, currentTime, expectedDay) => {
  expect(getNextOkDate(toInstant(currentTime))).toBe(Date.parse(`${expectedDay}T02:00Z`));
});

describe('the order for a home visit', () => {
  const cbcTest = { id: 'cbc', testId: 'cbc', name: 'CBC', title: 'CBC', price: 280 };
  const createOrder = (patientValues: object, contactperson = '') => {
    const defaultValues = { firstname: 'Mia ', lastname: 'Dela Cruz', birthdate: '2000-01-01' };
    const data = createFields({ ...defaultValues, ...patientValues });
    const extraInfo = { timeBlock: { id: '2', description: '8AM - 10AM' } };
    // `createFields` only sets an id and a value, so this field, which also needs a time block, is
    // written out by hand.
    const preferredDate = { id: 'preferredDate', type: 'date', value: '2025-03-10', extraInfo } as const;
    const items = { ...createFields({ contactperson, patients: [{ id: '1', data }] }), preferredDate };
    return createBookingPayload(items, { cbc: cbcTest });
  };

  // Midnight on 10 March in the Philippines is 16:00 UTC on 9 March. Two lab requests add two
  // entries after the selected test, and only the request with a token gets the source "brv".
  test('contains dates as Philippine midnights, and an additional test for each lab request', () => {
    const labrequests = [{ uploadid: 'a', token: 't' }, { uploadid: 'b' }];
    const order = createOrder({ testid: ['cbc'], labrequests });
    expect(order).toMatchObject({ timeOfAppointment: Date.parse('2025-03-09T16:00Z'), timeslotid: '2' });
    expect(order.orderData[0]).toMatchObject({
      birthdate: '1999-12-31T16:00:00.000Z',
      orderData: [cbcTest, { testId: '1234' }, { testId: '1234' }],
      prescriptions: [
        { source: 'brv', token: 't' },
        { source: 'custom', token: undefined },
      ],
    });
  });

  // The first contact person has the name of the default patient, and "Dela Cruz" must stay
  // together. `splitName` alone would return "Mia Dela" and "Cruz". The other rows follow its rule
  // that the last word is the last name, so a single word leaves the first name empty.
  test.each([
    ['Mia Dela Cruz', 'Mia', 'Dela Cruz'],
    ['Jose Maria Reyes', 'Jose Maria', 'Reyes'],
    ['Jose', '', 'Jose'],
  ])('splits the name of the contact person %s', (contactperson, firstname, lastname) => {
    expect(createOrder({}, contactperson)).toMatchObject({ firstname, lastname });
  });

  // A birthdate in 1950 or a ticked `isPWD` is enough to keep the picture. In the last row, the
  // default birthdate in 2000 and an empty `isPWD` leave no ground for a discount, so the uploaded
  // picture is dropped.
  test.each([
    [{ birthdate: '1950-01-01' }, ['card']],
    [{ isPWD: [{ id: 'isPWD' }] }, ['card']],
    [{ isPWD: [] }, []],
  ])('only contains the discount ID if the patient can get a discount: %j', (patientValues, expectedIDs) => {
    const order = createOrder({ id: createPictures('card'), ...patientValues });
    expect(order.orderData[0]?.ids).toEqual(expectedIDs);
  });
});

describe('the order for an express booking', () => {
  const createOrder = (patientValues: object) =>
    createExpressPayload({
      patients: { value: [{ formData: createFields(patientValues) }] },
      dateAndTime: { value: '2025-03-10', extraInfo: { timeBlock: { description: '08:00 AM' } } },
    });

  // Both pictures are uploaded, but the order may contain only one. The expected time joins the
  // date and the time block: 8 AM on 10 March is 00:00 UTC on the same day. Both patients are born
  // on the 20th, so their birthdates begin at 16:00 UTC on the 19th.
  test.each([
    ['1950-03-20', 'senior'],
    ['1990-03-20', 'pwd'],
  ])('contains Philippine times and the right discount ID for a patient born on %s', (dateOfBirth, expectedID) => {
    const discountIDs = { scID: createPictures('senior'), pwdID: createPictures('pwd') };
    expect(createOrder({ dateOfBirth, ...discountIDs })).toMatchObject({
      timeOfAppointment: Date.parse('2025-03-10T00:00Z'),
      orderData: [{ ids: [expectedID], birthdate: `${dateOfBirth.slice(0, 8)}19T16:00:00.000Z` }],
    });
  });

  test('contains each doctor only once, and no removed tests', () => {
    const createLabRequest = (doctorid: string, tests: object[]) => ({
      __itemType: 'labRequest',
      labRequestBreakdown: { doctorid, doctorname: 'Reyes', tests },
    });
    // Covers a repeated doctor, an id that isn't a number, a request without a doctor, and an
    // attachment without a breakdown.
    const labTestsAndRequests = [
      createLabRequest('7', [{ name: 'CBC' }, { name: 'TSH', removed: true }]),
      createLabRequest('7', []),
      createLabRequest('doctor1', []),
      createLabRequest('', []),
      { __itemType: 'customAttachment' },
    ];
    // Each of the five items keeps its own prescription, even if its list of tests is empty. The
    // doctors are reduced to two: the numeric id "7" becomes a number and appears once, "doctor1"
    // stays a string, and the empty id adds no doctor.
    expect(createOrder({ labTestsAndRequests }).orderData[0]).toMatchObject({
      prescriptions: [[{ name: 'CBC' }], [], [], [], undefined].map((orderData) => ({ orderData })),
      referringDoctors: [7, 'doctor1'].map((doctorid) => ({ doctorid, doctorname: 'Reyes', hpdoctorcode: null })),
    });
  });
});
