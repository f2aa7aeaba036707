import { getDistinctPatientName, type NameForm } from './patientNames';

const maria = { firstname: 'Maria Teresa', lastname: 'Santos', birthdate: '2019-05-02' };
const clara = { ...maria, firstname: 'Maria Clara' };
const jose = { firstname: 'Jose', lastname: 'Reyes', name: 'Jose Reyes', birthdate: '1980-05-02' };
const junior = { ...jose, lastname: 'Reyes Jr.', name: 'Jose Reyes Jr.' };
const namesake = { ...jose, birthdate: '2018-12-31T16:00:00.000Z' };
const elsewhere = { ...jose, middlename: 'Abad', name: 'Jose Abad Reyes', birthdate: '1980-05-20' };
const request = { firstname: 'jose', middlename: 'Abad', lastname: 'Reyes' };

it.each<[string, object, object[], ...NameForm[]]>([
  ['Maria', maria, [jose]],
  ['Maria Teresa', maria, [jose], 'firstName'],
  ['Maria Teresa', maria, [clara]],
  ['Ma. Teresa', { firstname: 'Ma. Teresa Clara' }, [jose]],
  ['Ma Teresa', { firstname: 'Ma Teresa' }, [jose]],
  ['Jose Reyes', jose, [junior]],
  ['Jose Reyes Jr.', junior, [jose], 'firstName'],
  ['Jose Reyes (2019)', namesake, [jose]],
  ['Jose Reyes (1980)', jose, [namesake, junior], 'wholeName'],
  // The same person at another clinic, and in a request.
  ['Jose', jose, [elsewhere, request]],
  ['', {}, [jose, {}]],
])('calls somebody "%s"', (name, patient, others, ...shortest) =>
  expect(getDistinctPatientName([patient, ...others], patient, ...shortest)).toBe(name),
);
