import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import type { DoctorPatientsListState } from '../types';
import { getDoctorsList, getMigrationTokens, grabTokensWithDetails } from './recordDetails';
import {
  _getValidTokens,
  getUnverfiedTokensArrPK,
  getValidTokensArrPK,
  hasConsent,
  hasSpecificToken,
  hasTokens,
} from './validTokens';

const { Account, DoctorPatientsList } = ActionCreators;

const createValidRecord = (token: string) => ({ token, verified: true, accesstoken: `key-${token}` });
const accountRecords = [createValidRecord('a'), { token: 'b' }, createValidRecord('merged')];

it('treats a merged record as unusable, although the account still has it', () => {
  store.dispatch(Account.updateAccountDetails({ tokens: accountRecords }));
  store.dispatch(DoctorPatientsList.addMergedToken('merged'));
  expect(_getValidTokens()).toEqual([createValidRecord('a')]);
  expect(getValidTokensArrPK().tokenObjectsPK).toEqual({ a: createValidRecord('a') });
  expect(Object.keys(getUnverfiedTokensArrPK().tokenObjectsPK)).toEqual(['b', 'merged']);
  expect(['a', 'b', 'merged', 'constructor'].map(hasSpecificToken)).toEqual([true, false, true, false]);
});

it('returns when the patient gave consent for a record', () => {
  store.dispatch(DoctorPatientsList.acceptConsent('a'));
  expect(hasConsent('a')).toEqual(expect.any(String));
  expect(hasConsent('b')).toBeUndefined();
  expect(hasConsent('b', { b: 'then' })).toBe('then');
  expect(hasTokens()).toBe(0);
});

const state = {
  data: { a: { doctor: 'reyes', patient: 'ana' }, merged: { doctor: 'cruz', patient: 'ana' } },
  doctors: {
    reyes: { displayname: 'Dr. Reyes', patients: { ana: 'a' } },
    cruz: { displayname: 'Dr. Cruz', patients: { ana: 'merged' } },
  },
  patients: { ana: { displayname: 'Ana' } },
} as unknown as DoctorPatientsListState;

it('lists the doctors of usable records, and adds the names of doctor and patient to each record', () => {
  const additionalDoctors = { reyes: {}, old: {} };
  const doctorIds = getDoctorsList(accountRecords, state.data, state.doctors, { merged: '' }, additionalDoctors);
  expect(doctorIds).toEqual(['reyes', 'old']);
  expect(grabTokensWithDetails(state, accountRecords)).toMatchObject([
    { doctorName: 'Dr. Reyes', patientName: 'Ana' },
    { token: 'b' },
    { doctorName: 'Dr. Cruz' },
  ]);
  const legacyRecords = { a: { doctor: 'reyes' }, c: { doctor: 'reyes' }, d: { doctor: 'gone' } };
  expect(getMigrationTokens(legacyRecords, state.doctors, {}, accountRecords)).toEqual(['c']);
});
