import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import type { Clinic } from '@/modules/queueTokens/types';

import { formatFiltersToText, getFiltersCount } from './search/activeFilters';
import { processRefDataToFilters } from './search/referenceFilters';
import { fetchDoctorsByBatch, findDoctor, getDoctorMatches, getReferenceData, getReferenceDataMatch } from './service';
import type { BookingFilters, DirectoryDoctor } from './types';

const searchPath = '/api/directory/getdoctors';
const getBookingState = () => store.getState().Booking;

async function fetchAllDoctors(filters: BookingFilters) {
  const { results } = await getDoctorMatches({ ...filters, limit: 300 }, { shouldLogViews: false });
  return results.hits.map(({ _source }) => _source);
}

test('sends a search without the credential, and logs the viewed doctors', async () => {
  const { accountid } = await signIn();
  const filters = { offset: 10, dayofweek: 0, date: '2031-03-03', specializations: [{ name: 'Pediatrics' }], fee: 0 };
  const { results } = await getDoctorMatches(filters, { save: true });

  const searchRequests = await sandbox.getRequests(searchPath);
  const searchRequest = searchRequests.at(-1);
  expect(searchRequest?.query).toBe('?offset=10&dayofweek=0&date=2031-03-03&specializations=Pediatrics&limit=10&');
  expect(searchRequest?.authorization).toBeFalsy();
  const { doctorid = '', usertag = '' } = results.hits[0]?._source ?? {};
  expect(getBookingState().doctorIDMap[doctorid]).toBe(usertag);
  await waitFor(async () => expect(await sandbox.get('/directory/views')).toHaveLength(1));
  expect(await sandbox.get('/directory/views')).toMatchObject([
    {
      patientId: accountid,
      doctors: expect.arrayContaining([{ doctorId: doctorid, rank: 11 }]),
      query: { availabilityDate: '2031-03-02T16:00:00.000Z', specializations: ['Pediatrics'] },
    },
  ]);
  expect((await sandbox.getRequests('/v1/pageviews'))[0]?.authorization).toBeUndefined();
});

const hasVisibleClinic = (matchesFilters: (clinic: Clinic) => unknown) => (doctor: DirectoryDoctor) =>
  doctor.clinics?.some((clinic) => clinic.visible && matchesFilters(clinic));

test.each<[BookingFilters, (doctor: DirectoryDoctor) => unknown]>([
  [{ name: 'dr. castaneda' }, ({ middlename, lastname }) => [middlename, lastname].includes('Castañeda')],
  [{ specializations: ['Urology'] }, ({ professional }) => professional?.mainspecialty === 'Urology'],
  [{ serviceIds: [{ name: '', id: '106' }] }, ({ professional }) => professional?.mainspecialty === 'Ophthalmology'],
  [
    { hospitals: [{ name: 'Ilog Medical City' }] },
    hasVisibleClinic(({ hospital }) => hospital === 'Ilog Medical City'),
  ],
  [{ dayofweek: 0 }, hasVisibleClinic(({ schedule }) => schedule.some(({ dayofweek }) => dayofweek === 0))],
  [
    { time: ['evening'] },
    hasVisibleClinic(({ schedule }) => schedule.some(({ endtime }) => endtime >= '1970-01-01T19')),
  ],
  [
    { locations: [{ name: 'Quezon City' }], hmos: [{ name: 'Alaga Plus' }], consultationtype: ['online'], fee: 900 },
    hasVisibleClinic(
      ({ city, hmos, virtual, OnlineNewPxBookingFee = 0 }) =>
        city === 'Quezon City' && hmos?.includes('Alaga Plus') && virtual && OnlineNewPxBookingFee <= 900,
    ),
  ],
])('the filters %j find exactly the matching doctors', async (filters, matchesFilters) => {
  const getSortedUsertags = (doctors: DirectoryDoctor[]) => doctors.map(({ usertag }) => usertag).sort();
  const foundDoctors = await fetchAllDoctors(filters);
  const allDoctors = await fetchAllDoctors({});
  expect(foundDoctors.length).toBeGreaterThan(0);
  expect(getSortedUsertags(foundDoctors)).toEqual(getSortedUsertags(allDoctors.filter(matchesFilters)));
});

test.each([
  [{ statusCode: 1000 }, '1000: Record not found'],
  [{ statusCode: 0, payload: { doctors: '{}', blockOffs: '' } }, 'payload.blockOffs: NON_OBJECT\n'],
  [{ statusCode: 0, payload: { doctors: '{"hits', blockOffs: {} } }, 'payload.doctors.hits: NON_OBJECT'],
])('rejects the response %j', async (body, message) => {
  await sandbox.addFault({ host: 'directory', path: searchPath, status: 200, body });
  await expect(getDoctorMatches({})).rejects.toMatchObject({ message });
});

test('accepts a response without doctors and without blocked days', async () => {
  const body = { statusCode: 0, payload: { doctors: '{"hits":{}}' } };
  await sandbox.addFault({ host: 'directory', path: searchPath, status: 200, body });
  expect(await getDoctorMatches({})).toMatchObject({ results: { hits: [] }, blockOffs: {} });
});

test('finds a doctor by usertag, and several doctors in one request', async () => {
  expect(await findDoctor('pdizon')).toMatchObject({ lastname: 'Dizon' });
  expect(await findDoctor('')).toBeUndefined();
  const batchResults = await fetchDoctorsByBatch([
    { usertag: 'nobody' },
    { OnDemandCampaignId: 'ondemandvideoconsult-general' },
  ]);
  expect(batchResults.map(({ hits }) => hits.length > 0)).toEqual([false, true]);
});

test('saves the reference lists, and converts selected items to filters', async () => {
  await Promise.all([getReferenceData(), getReferenceData()]);
  const { referenceData, 'doctor-conditions': conditions, 'doctor-hmos': hmos } = getBookingState();
  await getReferenceData('doctor-hospitals');
  expect(getBookingState()['doctor-hmos']).toBe(hmos);

  const asthma = conditions.filter(({ name }) => name === 'Asthma');
  const currentSpecialties = ['constructor', 'Allergology'];
  const filters = processRefDataToFilters('doctor-conditions', asthma, referenceData, currentSpecialties);
  expect(filters.specializations).toMatchObject([{ name: 'Allergology' }, { name: 'Pulmonology' }]);

  const locations = [{ name: 'Pasig' }, { name: 'Cebu' }];
  const allFilters = { ...filters, hmos, locations, date: '2031-03-03', fee: 0 };
  expect(getFiltersCount(allFilters)).toBe(3);
  expect(formatFiltersToText(allFilters).map(({ text }) => text)).toEqual(['Pasig', 'Cebu', 'March 3, 2031']);
  expect(await getReferenceDataMatch('cardi')).toContainEqual({
    category: 'doctor-specializations',
    values: ['Cardiology'],
  });
});
