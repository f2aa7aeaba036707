import { getDistinctPatientName, type NameForm } from './patientNames';

const maria = { firstname: 'Maria Teresa', lastname: 'Santos', birthdate: '2019-05-02' };
const clara = { ...maria, firstname: 'Maria Clara' };
const jose = { firstname: 'Jose', lastname: 'Reyes', name: 'Jose Reyes', birthdate: '1980-05-02' };
const joseJunior = { ...jose, lastname: 'Reyes Jr.', name: 'Jose Reyes Jr.' };
const youngerNamesake = { ...jose, birthdate: '2018-12-31T16:00:00.000Z' };
const joseAtOtherClinic = { ...jose, middlename: 'Abad', name: 'Jose Abad Reyes', birthdate: '1980-05-20' };
const joseInBookingRequest = { firstname: 'jose', middlename: 'Abad', lastname: 'Reyes' };

it.each<[name: string, patient: object, otherPatients: object[], shortestForm: NameForm | undefined]>([
  ['Maria', maria, [jose], undefined],
  ['Maria Teresa', maria, [jose], 'firstName'],
  ['Maria Teresa', maria, [clara], undefined],
  ['Ma. Teresa', { firstname: 'Ma. Teresa Clara' }, [jose], undefined],
  ['Ma Teresa', { firstname: 'Ma Teresa' }, [jose], undefined],
  ['Jose Reyes', jose, [joseJunior], undefined],
  ['Jose Reyes Jr.', joseJunior, [jose], 'firstName'],
  ['Jose Reyes (2019)', youngerNamesake, [jose], undefined],
  ['Jose Reyes (1980)', jose, [youngerNamesake, joseJunior], 'wholeName'],
  ['Jose', jose, [joseAtOtherClinic, joseInBookingRequest], undefined],
  ['', {}, [jose, {}], undefined],
])('returns "%s", which no other patient is called', (name, patient, otherPatients, shortestForm) =>
  expect(getDistinctPatientName([patient, ...otherPatients], patient, shortestForm)).toBe(name),
);
