import { DoctorPatientsList, doctorPatientsListReducer } from '../doctorPatientsListSlice';
import { findMergedInto } from './findMergedInto';

const doctor = { id: 'reyes', name: 'Reyes', displayname: 'Dr. Reyes', clinics: [] };

/** Of the first of these boys, who were born on one day. "-" marks a record that the clinic has merged or archived. */
function heirAmong(names: string[], others: object = {}): string | undefined {
  const records = names.map((token, place) => {
    const firstname = token.replace('-', '');
    const patient = { id: token, name: firstname, firstname, gender: 0, birthdate: '2026-01-04T16:00:00Z' };
    return [token, { result: 1, doctor, patient: { ...patient, ...(place && others) } }];
  });
  const known = doctorPatientsListReducer(
    undefined,
    DoctorPatientsList.multipleToken__update(Object.fromEntries(records)),
  );
  const gone = names.filter((name) => name.endsWith('-')).map(DoctorPatientsList.addMergedToken);
  return findMergedInto(gone.reduce(doctorPatientsListReducer, known), names[0] ?? '');
}

it.each([
  ['a newborn’s record gives way to the one with the name', ['Baby Boy-', 'Miguel'], 'Miguel'],
  ['a double gives way, though there is a twin', ['Miguel-', 'MIGUEL', 'Marco'], 'MIGUEL'],
  ['a record that is in use stays', ['Baby Boy', 'Miguel'], undefined],
  ['an archived child’s twin takes no place', ['Miguel-', 'Marco'], undefined],
  ['nor does a newborn’s twin', ['Baby Boy A-', 'Baby Boy B'], undefined],
  ['nor may a newborn’s twin have got his name', ['Baby Boy A-', 'Miguel'], undefined],
  ['nor one of two who got their names', ['Baby Boy-', 'Miguel', 'Marco'], undefined],
  ['nor the one who may be either', ['Baby Boy-', 'Baby Boy Jr.-', 'Miguel'], undefined],
])('%s', (_, names, heir) => expect(heirAmong(names)).toBe(heir));

it.each([{ gender: 1 }, { birthdate: '2024-05-01T16:00:00Z' }])('no sister or brother with %j does', (other) => {
  expect(heirAmong(['Baby Boy-', 'Sam'], other)).toBeUndefined();
});
