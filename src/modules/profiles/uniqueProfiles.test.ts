/*
 * Checks how patient records are grouped into people and which names are shown for them. The
 * records in `testRecords` are split into the `data`, `patients` and `doctors` that the store
 * would contain, and both tests share these. The cases differ only in the records they leave out
 * or mark as merged.
 */
import type { StoredDoctor, StoredPatient, StoredRecord } from '@/modules/queueTokens/types';

import { getUniquePatientProfiles } from './uniqueProfiles';

type TestRecord = { firstname: string; lastname: string; birthdate: string; doctor: 'ramon' | 'cristina' };

/**
 * The three Maria records get the same key, "mariateresa-santos-1986-03-14", because spaces and
 * capitals are ignored. The name is shown as in the first of them.
 */
const testRecords: Record<string, TestRecord> = {
  sofia2015: { firstname: 'Sofia', lastname: 'Reyes', birthdate: '2015-06-09', doctor: 'cristina' },
  maria: { firstname: 'Maria Teresa', lastname: 'Santos', birthdate: '1986-03-14', doctor: 'ramon' },
  mariaWithOtherSpaces: { firstname: 'MariaTeresa', lastname: 'santos ', birthdate: '1986-03-14', doctor: 'cristina' },
  mariaWithSameDoctor: { firstname: 'Maria Teresa', lastname: 'Santos', birthdate: '1986-03-14', doctor: 'cristina' },
  sofia1990: { firstname: 'Sofia', lastname: 'Reyes', birthdate: '1990-01-01', doctor: 'cristina' },
};

const data: Record<string, StoredRecord> = {};
const patients: Record<string, StoredPatient> = {};
for (const [token, { doctor, ...patient }] of Object.entries(testRecords)) {
  // The key of the test record serves as both the token and the patient's id, which links the two
  // objects.
  data[token] = { patient: token, doctor } as StoredRecord;
  patients[token] = patient as StoredPatient;
}
const doctors = { ramon: { name: 'Ramon' }, cristina: { name: 'Cristina' } } as unknown as Record<string, StoredDoctor>;

it('returns each person once, with all of their doctors', () => {
  // Without the Sofia of 1990, there is one person for each name.
  const { sofia1990: _, ...otherData } = data;
  const profiles = getUniquePatientProfiles({ data: otherData, patients, doctors, merged: {} });
  const names = profiles.map((profile) => [profile.firstname, ...profile.doctors.map(({ name }) => name)]);
  expect(names).toEqual([
    ['Maria Teresa', 'Cristina', 'Ramon'],
    ['Sofia', 'Cristina'],
  ]);
});

it.each([
  ['adds the year of birth if two people have the same name', {}, ['Sofia Reyes (1990)', 'Sofia Reyes (2015)']],
  ['leaves out a person whose record was merged into another one', { sofia1990: '2026' }, ['Sofia Reyes']],
  [
    'includes people who only have archived records',
    { sofia2015: '2026', sofia1990: '2026' },
    ['Sofia Reyes (1990)', 'Sofia Reyes (2015)'],
  ],
])('%s', (_, merged, expectedNames) => {
  // Only the keys of `merged` matter. With just `sofia1990` in it, the other Sofia has an active
  // record with the same doctor, so the person born in 1990 is hidden. With both in it, neither
  // has an active record, so both stay.
  const profiles = getUniquePatientProfiles({ data, patients, doctors, merged });
  expect(profiles.map(({ name }) => name)).toEqual(['Maria Teresa Santos', ...expectedNames]);
});
