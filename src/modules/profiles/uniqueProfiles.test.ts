import type { DoctorRecord, PatientRecord, TokenEntry } from '@/modules/queueTokens/types';

import { getUniquePatientProfiles } from './uniqueProfiles';

const people: [token: string, firstname: string, lastname: string, birthdate: string, doctor: string][] = [
  ['t1', 'Sofia', 'Reyes', '2015-06-09', 'd2'],
  ['t2', 'Maria Teresa', 'Santos', '1986-03-14', 'd1'],
  ['t3', 'MariaTeresa', 'santos ', '1986-03-14', 'd2'],
  ['t4', 'Maria Teresa', 'Santos', '1986-03-14', 'd2'],
  ['t5', 'Sofia', 'Reyes', '1990-01-01', 'd2'],
];

const byToken = <Value>(make: (person: (typeof people)[number]) => Value) =>
  Object.fromEntries(people.map((person) => [person[0], make(person)])) as Record<string, Value>;

const data = byToken(([token, , , , doctor]) => ({ patient: token, doctor }) as TokenEntry);
const patients = byToken(([, firstname, lastname, birthdate]) => ({ firstname, lastname, birthdate }) as PatientRecord);
const doctors = { d1: { name: 'Ramon' }, d2: { name: 'Cristina' } } as unknown as Record<string, DoctorRecord>;

it('shows each person once, with every doctor of theirs', () => {
  const { t5: _, ...held } = data;
  const profiles = getUniquePatientProfiles({ data: held, patients, doctors, merged: {} });
  expect(profiles.map(({ firstname, doctors }) => [firstname, ...doctors.map(({ name }) => name)])).toEqual([
    ['Maria Teresa', 'Cristina', 'Ramon'],
    ['Sofia', 'Cristina'],
  ]);
});

it.each([
  ['two people of one name', {}, ['Maria Teresa Santos', 'Sofia Reyes (1990)', 'Sofia Reyes (2015)']],
  ['no double that a clinic has merged', { t5: '2026' }, ['Maria Teresa Santos', 'Sofia Reyes']],
  [
    'somebody whose only record is archived',
    { t1: '2026', t5: '2026' },
    ['Maria Teresa Santos', 'Sofia Reyes (1990)', 'Sofia Reyes (2015)'],
  ],
])('shows %s', (_, merged, names) => {
  expect(getUniquePatientProfiles({ data, patients, doctors, merged }).map(({ name }) => name)).toEqual(names);
});
