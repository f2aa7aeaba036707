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

const valid = (token: string) => ({ token, verified: true, accesstoken: `key-${token}` });
const records = [valid('a'), { token: 'b' }, valid('merged')];

it('counts a merged record among those that can’t be used, although the account holds it', () => {
  store.dispatch(Account.updateAccountDetails({ tokens: records }));
  store.dispatch(DoctorPatientsList.addMergedToken('merged'));
  expect(_getValidTokens()).toEqual([valid('a')]);
  expect(getValidTokensArrPK().tokenObjectsPK).toEqual({ a: valid('a') });
  expect(Object.keys(getUnverfiedTokensArrPK().tokenObjectsPK)).toEqual(['b', 'merged']);
  expect(['a', 'b', 'merged', 'constructor'].map(hasSpecificToken)).toEqual([true, false, true, false]);
});

it('knows for which records the patient has consented', () => {
  store.dispatch(DoctorPatientsList.acceptConsent('a'));
  expect([hasConsent('a'), hasConsent('b'), hasConsent('b', { b: 'then' })]).toEqual([
    expect.any(String),
    undefined,
    'then',
  ]);
  expect(hasTokens()).toBe(0);
});

const known = {
  data: { a: { doctor: 'reyes', patient: 'ana' }, merged: { doctor: 'cruz', patient: 'ana' } },
  doctors: {
    reyes: { displayname: 'Dr. Reyes', patients: { ana: 'a' } },
    cruz: { displayname: 'Dr. Cruz', patients: { ana: 'merged' } },
  },
  patients: { ana: { displayname: 'Ana' } },
} as unknown as DoctorPatientsListState;

it('lists the doctors of records that can still be used, and names both sides of each record', () => {
  expect(getDoctorsList(records, known.data, known.doctors, { merged: '' }, { reyes: {}, old: {} })).toEqual([
    'reyes',
    'old',
  ]);
  expect(grabTokensWithDetails(known, records)).toMatchObject([
    { doctorName: 'Dr. Reyes', patientName: 'Ana' },
    { token: 'b' },
    { doctorName: 'Dr. Cruz' },
  ]);
  const saved = { a: { doctor: 'reyes' }, c: { doctor: 'reyes' }, d: { doctor: 'gone' } };
  expect(getMigrationTokens(saved, known.doctors, {}, records)).toEqual(['c']);
});
