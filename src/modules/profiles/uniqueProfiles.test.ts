import type { DoctorRecord, PatientRecord, TokenEntry } from '@/modules/queueTokens/types';

import { getUniquePatientProfiles } from './uniqueProfiles';

const people: [token: string, firstname: string, lastname: string, birthdate: string, doctor: string][] = [
  ['t1', 'Sofia', 'Reyes', '2015-06-09', 'd2'],
  ['t2', 'Maria Teresa', 'Santos', '1986-03-14', 'd1'],
  ['t3', 'MariaTeresa', 'santos ', '1986-03-14', 'd2'],
  ['t4', 'Maria Teresa', 'Santos', '1986-03-14', 'd2'],
  ['t5', 'Sofia', 'Reyes', '1990-01-01', 'd1'],
];

const byToken = <Value>(make: (person: (typeof people)[number]) => Value) =>
  Object.fromEntries(people.map((person) => [person[0], make(person)])) as Record<string, Value>;

it('shows each person once, with every doctor of theirs', () => {
  const data = byToken(([token, , , , doctor]) => ({ patient: token, doctor }) as TokenEntry);
  const patients = byToken(
    ([, firstname, lastname, birthdate]) => ({ firstname, lastname, birthdate }) as PatientRecord,
  );
  const doctors = { d1: { name: 'Ramon' }, d2: { name: 'Cristina' } } as unknown as Record<string, DoctorRecord>;
  const { t5: _, ...held } = data;

  const profiles = getUniquePatientProfiles({ data: held, patients, doctors });
  expect(profiles.map(({ firstname, doctors }) => [firstname, ...doctors.map(({ name }) => name)])).toEqual([
    ['Maria Teresa', 'Cristina', 'Ramon'],
    ['Sofia', 'Cristina'],
  ]);
});
