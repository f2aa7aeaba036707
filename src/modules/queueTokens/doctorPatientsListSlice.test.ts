/*
 * Runs lists of actions through the reducer and checks the records, patients, doctors, consents
 * and merge marks that result. Small helpers create the details of a record and wrap them as a
 * batch, and several tests start from the same three records at two doctors. Some tests compare
 * object identity and not only contents, because an action without effect must return the same
 * state object.
 */
import { Account } from '@/modules/accounts/slice';
import { Booking } from '@/modules/directory/slice';

import { DoctorPatientsList, doctorPatientsListReducer } from './doctorPatientsListSlice';
import type { Doctor, PatientRecordDetails } from './types';

const { update, multipleToken__update, removeToken, addMergedToken, acceptConsent } = DoctorPatientsList;

type Details = Required<Pick<PatientRecordDetails, 'patient' | 'doctor'>>;

/**
 * The doctor's name defaults to the ID. With another name, two records can bring different details
 * for the same doctor.
 */
const createDetails = (patientId: string, doctorId: string, doctorName = doctorId): Details => ({
  patient: { id: patientId, name: patientId },
  doctor: { id: doctorId, name: doctorName, displayname: `Dr. ${doctorName}`, clinics: [] },
});

/**
 * Builds the payload of a batch, with the tokens as keys. Each record gets `result: 1`, unless its
 * details contain their own `result`.
 */
function updateBatch(detailsByToken: Record<string, Partial<PatientRecordDetails>>) {
  const responses = Object.entries(detailsByToken).map(([token, details]) => [token, { result: 1, ...details }]);
  return multipleToken__update(Object.fromEntries(responses));
}

/**
 * The first action gets an undefined state, so the reducer starts from its initial state. Without
 * any actions, `reduce` returns undefined, and the fallback creates the initial state.
 */
const getStateAfter = (...actions: { type: string }[]) =>
  actions.reduce(doctorPatientsListReducer, undefined) ?? doctorPatientsListReducer(undefined, { type: '' });

const ana = createDetails('p1', 'reyes');
const ben = createDetails('p2', 'reyes', 'Reyes, older');
const cora = createDetails('p3', 'cruz');
/** Adds the records "a" and "b" at the doctor "reyes", and the record "c" at "cruz". */
const addFamily = updateBatch({ a: ana, b: { ...ben, blockbooking: true }, c: cora });

it('groups patients by doctor, for a batch as well as for separate updates', () => {
  const stateAfterBatch = getStateAfter(addFamily);
  // A patient is stored under the patient's ID plus the token, here "p2" and "b", and the original
  // ID moves to `_id`. Doctors keep their plain ID, because several records share one doctor.
  expect(stateAfterBatch.data.b).toMatchObject({ patient: 'p2_b', doctor: 'reyes' });
  expect(stateAfterBatch.patients.p2_b).toMatchObject({ _id: 'p2', id: 'p2_b' });
  // Within a batch, the doctor's details come from the first record, so the name from "b" is not
  // used.
  expect(stateAfterBatch.doctors.reyes).toMatchObject({ name: 'reyes', patients: { p1_a: 'a', p2_b: 'b' } });
  // A blocking flag that is missing from the details is stored as false.
  expect(stateAfterBatch.blocking.b).toEqual({ blockbooking: true, blockmessage: false });

  const separateUpdates = [update('a', ana), update('b', { ...ben, blockmessage: true }), updateBatch({ c: cora })];
  const stateAfterUpdates = getStateAfter(...separateUpdates);
  expect(stateAfterUpdates.doctors.reyes?.patients).toEqual({ p1_a: 'a', p2_b: 'b' });
  // With separate updates the latest details win, so here the name comes from "b".
  expect(stateAfterUpdates.doctors.reyes?.name).toBe('Reyes, older');
  expect(stateAfterUpdates.blocking.b).toEqual({ blockbooking: false, blockmessage: true });
});

it('no longer treats a record as merged once its details arrive, and keeps the first consent', () => {
  // The fixed old time makes the first consent distinguishable from one that is stored when the
  // details arrive.
  const consent = { ...acceptConsent('a'), lastUpdated: '2024-01-01T00:00:00.000Z' };
  const stateWithMerged = getStateAfter(consent, addMergedToken('a'), addMergedToken('b'), addMergedToken('c'));
  // Both ways of storing details must clear the merge mark and add a missing consent. "c" gets no
  // details, so it stays merged and has no consent.
  const detailsUpdates = [update('a', ana), updateBatch({ b: ben })];
  const state = detailsUpdates.reduce(doctorPatientsListReducer, stateWithMerged);
  expect(Object.keys(state.merged)).toEqual(['c']);
  expect(state.consents).toEqual({ a: consent.lastUpdated, b: expect.any(String) });
});

it('adds the year of birth to equal names, but not because of a merged record', () => {
  // Both records have the name "p1", and only the year of birth tells them apart. Once "b" is
  // merged, "a" is the only one left with this name and needs no year.
  const createAna = (birthdate: string) => ({ ...ana, patient: { ...ana.patient, birthdate } });
  const addNamesakes = updateBatch({ a: createAna('1989-03-14'), b: createAna('1990-03-14') });
  expect(getStateAfter(addNamesakes).patients.p1_a?.displayname).toBe('p1 (1989)');
  expect(getStateAfter(addNamesakes, addMergedToken('b')).patients.p1_a?.displayname).toBe('p1');
});

it('updates the time of known details only after a batch', () => {
  // The old time differs from the time of the later actions, so a changed `lastUpdated` is
  // visible. The same details as a single update must even keep the `data` object.
  const oldUpdate = { ...update('a', ana), lastUpdated: '2024-01-01T00:00:00.000Z' };
  const oldState = getStateAfter(oldUpdate as never);
  const stateAfterUpdate = doctorPatientsListReducer(oldState, update('a', ana));
  const stateAfterBatch = doctorPatientsListReducer(oldState, updateBatch({ a: ana }));
  expect(stateAfterUpdate.data).toBe(oldState.data);
  expect(stateAfterBatch.data.a?.lastUpdated).not.toBe(oldState.data.a?.lastUpdated);
});

it('removes a record, and removes a doctor together with the last record there', () => {
  // "c" is the only record at "cruz", so this doctor disappears too, while "reyes" still has "b".
  const state = getStateAfter(addFamily, removeToken('a'), removeToken('c'));
  expect(Object.keys(state.data)).toEqual(['b']);
  expect(Object.keys(state.patients)).toEqual(['p2_b']);
  expect(state.doctors).toEqual({ reyes: expect.objectContaining({ patients: { p2_b: 'b' } }) });
});

it('keeps only the account’s records, but all of them if a response contains no records', () => {
  // Of the stored records "a", "b" and "c", the account lists only "b". The token "new" doesn't
  // create a record, because its details aren't known yet.
  const tokens = [{ token: 'b' }, { token: 'new' }];
  const updateAccount = Account.updateAccountDetails({ tokens });
  expect(Object.keys(getStateAfter(addFamily, updateAccount).data)).toEqual(['b']);
  expect(Object.keys(getStateAfter(addFamily, Account.updateAccountDetails({})).data)).toEqual(['a', 'b', 'c']);

  // The next details of a doctor also remove the doctor's patients without a record.
  const addNewRecord = updateBatch({ new: createDetails('p4', 'reyes') });
  const laterState = getStateAfter(addFamily, updateAccount, addNewRecord);
  expect(laterState.doctors.reyes?.patients).toEqual({ p2_b: 'b', p4_new: 'new' });
});

// The batch has already stored a consent for "a", so accepting again must keep the first time.
// `changeToken` has no handler in the reducer.
it.each<[string, { type: string }]>([
  ['details without a doctor', update('d', { patient: ana.patient })],
  ['the removal of an unknown record', removeToken('d')],
  ['a doctor without a record', Booking.updateDoctorData({ ...(cora.doctor as Doctor), id: 'other' })],
  ['a second consent', acceptConsent('a')],
  ['the selection of a record', DoctorPatientsList.changeToken('a')],
  ['the verification of an unknown profile', DoctorPatientsList.setTokenAsVerified({ token: 'd', lastName: 'Cruz' })],
  ['the removal of an unknown bookmark', DoctorPatientsList.removeSavedDoctor('d')],
])('does not change the state after %s', (_, action) => {
  const state = getStateAfter(addFamily);
  // `toBe` compares identity, so even a copy with equal contents would fail.
  expect(doctorPatientsListReducer(state, action as never)).toBe(state);
});

it('updates a doctor’s details from the directory, but keeps the patients', () => {
  // These details contain no `patients`, so merging them into the stored doctor must leave that
  // map alone.
  const updateDoctor = Booking.updateDoctorData({ ...(ana.doctor as Doctor), name: 'New' });
  const { doctors } = getStateAfter(addFamily, updateDoctor);
  expect(doctors.reyes).toMatchObject({ name: 'New', patients: { p1_a: 'a', p2_b: 'b' } });
});
