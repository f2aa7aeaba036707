import { DoctorPatientsList, doctorPatientsListReducer } from '../doctorPatientsListSlice';
import { findMergedInto } from './findMergedInto';

const doctor = { id: 'reyes', name: 'Reyes', displayname: 'Dr. Reyes', clinics: [] };

/**
 * Creates patient records of boys with the same birthday. A name that ends with "-" stands for a record that the clinic
 * has merged or archived. Returns the name on the record into which the first one was merged.
 */
function findNameAfterMerge(names: string[], changesToOthers: object = {}): string | undefined {
  const records = names.map((token, index) => {
    const firstname = token.replace('-', '');
    const patient = { id: token, name: firstname, firstname, gender: 0, birthdate: '2026-01-04T16:00:00Z' };
    const changes = index === 0 ? {} : changesToOthers;
    return [token, { result: 1, doctor, patient: { ...patient, ...changes } }];
  });
  const addRecords = DoctorPatientsList.multipleToken__update(Object.fromEntries(records));
  const mergeActions = names.filter((name) => name.endsWith('-')).map(DoctorPatientsList.addMergedToken);
  const initialState = doctorPatientsListReducer(undefined, addRecords);
  const state = mergeActions.reduce(doctorPatientsListReducer, initialState);
  return findMergedInto(state, names[0] ?? '');
}

it.each([
  ['finds the record with the name that a newborn has received', ['Baby Boy-', 'Miguel'], 'Miguel'],
  ['finds the record with the same name, even if there is a twin', ['Miguel-', 'MIGUEL', 'Marco'], 'MIGUEL'],
  ['finds nothing for a record that wasn’t merged', ['Baby Boy', 'Miguel'], undefined],
  ['does not return the record of a twin with another name', ['Miguel-', 'Marco'], undefined],
  ['does not return the record of a newborn’s twin', ['Baby Boy A-', 'Baby Boy B'], undefined],
  ['finds nothing if the name may belong to a newborn’s twin', ['Baby Boy A-', 'Miguel'], undefined],
  ['finds nothing if newborn twins have received their names', ['Baby Boy-', 'Miguel', 'Marco'], undefined],
  ['finds nothing if the name may belong to either newborn', ['Baby Boy-', 'Baby Boy Jr.-', 'Miguel'], undefined],
])('%s', (_, names, expectedName) => expect(findNameAfterMerge(names)).toBe(expectedName));

it.each([{ gender: 1 }, { birthdate: '2024-05-01T16:00:00Z' }])(
  'does not return the record of a sister or brother with %j',
  (changesToOthers) => {
    expect(findNameAfterMerge(['Baby Boy-', 'Sam'], changesToOthers)).toBeUndefined();
  },
);
