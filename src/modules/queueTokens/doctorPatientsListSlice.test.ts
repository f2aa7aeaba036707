import { Account } from '@/modules/accounts/slice';
import { Booking } from '@/modules/directory/slice';

import { DoctorPatientsList, doctorPatientsListReducer } from './doctorPatientsListSlice';
import type { Doctor, TokenDetails } from './types';

const { update, multipleToken__update, removeToken, addMergedToken, acceptConsent } = DoctorPatientsList;

const details = (
  patient: string,
  doctor: string,
  name = doctor,
): Required<Pick<TokenDetails, 'patient' | 'doctor'>> => ({
  patient: { id: patient, name: patient },
  doctor: { id: doctor, name, displayname: `Dr. ${name}`, clinics: [] },
});
const batch = (records: Record<string, Partial<TokenDetails>>) =>
  multipleToken__update(
    Object.fromEntries(Object.entries(records).map(([token, more]) => [token, { result: 1, ...more }])),
  );

const stateAfter = (...actions: { type: string }[]) =>
  actions.reduce(doctorPatientsListReducer, undefined) ?? doctorPatientsListReducer(undefined, { type: '' });

const ana = details('p1', 'reyes');
const ben = details('p2', 'reyes', 'Reyes, older');
const cora = details('p3', 'cruz');
const family = batch({ a: ana, b: { ...ben, blockbooking: true }, c: cora });

it('keeps the records of one doctor together, however they come in', () => {
  const together = stateAfter(family);
  expect(together.data.b).toMatchObject({ patient: 'p2_b', doctor: 'reyes' });
  expect(together.patients.p2_b).toMatchObject({ _id: 'p2', id: 'p2_b' });
  expect(together.doctors.reyes).toMatchObject({ name: 'reyes', patients: { p1_a: 'a', p2_b: 'b' } });
  expect(together.blocking.b).toEqual({ blockbooking: true, blockmessage: false });

  const oneByOne = stateAfter(update('a', ana), update('b', { ...ben, blockmessage: true }), batch({ c: cora }));
  expect(oneByOne.doctors.reyes?.patients).toEqual({ p1_a: 'a', p2_b: 'b' });
  expect(oneByOne.doctors.reyes?.name).toBe('Reyes, older');
  expect(oneByOne.blocking.b).toEqual({ blockbooking: false, blockmessage: true });
});

it('takes a merged record back once its details come, and keeps the first consent', () => {
  const consent = { ...acceptConsent('a'), lastUpdated: '2024-01-01T00:00:00.000Z' };
  const merged = stateAfter(consent, addMergedToken('a'), addMergedToken('b'), addMergedToken('c'));
  const next = [update('a', ana), batch({ b: ben })].reduce(doctorPatientsListReducer, merged);
  expect(Object.keys(next.merged)).toEqual(['c']);
  expect(next.consents).toEqual({ a: consent.lastUpdated, b: expect.any(String) });
});

it('tells nobody from a double that the clinic has merged', () => {
  const born = (birthdate: string) => ({ ...ana, patient: { ...ana.patient, birthdate } });
  const both = batch({ a: born('1989-03-14'), b: born('1990-03-14') });
  const nameAfter = (...actions: { type: string }[]) => stateAfter(both, ...actions).patients.p1_a?.displayname;
  expect([nameAfter(), nameAfter(addMergedToken('b'))]).toEqual(['p1 (1989)', 'p1']);
});

it('lets only a batch tell that known details are fresh', () => {
  const old = stateAfter({ ...update('a', ana), lastUpdated: '2024-01-01T00:00:00.000Z' } as never);
  expect(doctorPatientsListReducer(old, update('a', ana)).data).toBe(old.data);
  expect(doctorPatientsListReducer(old, batch({ a: ana })).data.a?.lastUpdated).not.toBe(old.data.a?.lastUpdated);
});

it('forgets a record, and its doctor with the last one', () => {
  const state = stateAfter(family, removeToken('a'), removeToken('c'));
  expect(Object.keys(state.data)).toEqual(['b']);
  expect(Object.keys(state.patients)).toEqual(['p2_b']);
  expect(state.doctors).toEqual({ reyes: expect.objectContaining({ patients: { p2_b: 'b' } }) });
});

it('keeps what the account still holds, and everything when a reply names no records', () => {
  const tokens = [{ token: 'b' }, { token: 'new' }];
  expect(Object.keys(stateAfter(family, Account.updateAccountDetails({ tokens })).data)).toEqual(['b']);
  expect(Object.keys(stateAfter(family, Account.updateAccountDetails({})).data)).toEqual(['a', 'b', 'c']);

  // The next details of that doctor then name only patients whose record is left.
  const later = stateAfter(family, Account.updateAccountDetails({ tokens }), batch({ new: details('p4', 'reyes') }));
  expect(later.doctors.reyes?.patients).toEqual({ p2_b: 'b', p4_new: 'new' });
});

it.each<[string, { type: string }]>([
  ['details without a doctor', update('d', { patient: ana.patient })],
  ['a record that nobody knows', removeToken('d')],
  ['a doctor of somebody else', Booking.updateDoctorData({ ...(cora.doctor as Doctor), id: 'other' })],
  ['a second consent', acceptConsent('a')],
  ['another choice', DoctorPatientsList.changeToken('a')],
  ['a profile that is not waiting', DoctorPatientsList.setTokenAsVerified({ token: 'd', lastName: 'Cruz' })],
  ['a bookmark that is not there', DoctorPatientsList.removeSavedDoctor('d')],
])('changes nothing for %s', (_, action) => {
  const state = stateAfter(family);
  expect(doctorPatientsListReducer(state, action as never)).toBe(state);
});

it('takes over what the directory says of a doctor, not its patients', () => {
  const { doctors } = stateAfter(family, Booking.updateDoctorData({ ...(ana.doctor as Doctor), name: 'New' }));
  expect(doctors.reyes).toMatchObject({ name: 'New', patients: { p1_a: 'a', p2_b: 'b' } });
});
