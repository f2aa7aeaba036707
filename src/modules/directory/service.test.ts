import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { formatFiltersToText, getFiltersCount } from './search/activeFilters';
import { processRefDataToFilters } from './search/referenceFilters';
import { fetchDoctorsByBatch, findDoctor, getDoctorMatches, getReferenceData, getReferenceDataMatch } from './service';
import type { BookingFilters, DirectoryDoctor } from './types';

const searchPath = '/api/directory/getdoctors';
const booking = () => store.getState().Booking;

async function everyone(filters: BookingFilters) {
  const { results } = await getDoctorMatches({ ...filters, limit: 300 }, { analytics: false });
  return results.hits.map(({ _source }) => _source);
}

test('a search goes out without the credential, and its page is counted', async () => {
  const { accountid } = await signIn();
  const filters = { offset: 10, dayofweek: 0, date: '2031-03-03', specializations: [{ name: 'Pediatrics' }], fee: 0 };
  const { results } = await getDoctorMatches(filters, { save: true });

  const call = (await control.calls(searchPath)).at(-1);
  expect(call?.query).toBe('?offset=10&dayofweek=0&date=2031-03-03&specializations=Pediatrics&limit=10&');
  expect(call?.authorization).toBeFalsy();
  const { doctorid = '', usertag = '' } = results.hits[0]?._source ?? {};
  expect(booking().doctorIDMap[doctorid]).toBe(usertag);
  await waitFor(async () => expect(await control.get('/directory/views')).toHaveLength(1));
  expect(await control.get('/directory/views')).toMatchObject([
    {
      patientId: accountid,
      doctors: expect.arrayContaining([{ doctorId: doctorid, rank: 11 }]),
      query: { availabilityDate: '2031-03-02T16:00:00.000Z', specializations: ['Pediatrics'] },
    },
  ]);
  expect((await control.calls('/v1/pageviews'))[0]?.authorization).toBeUndefined();
});

const atClinic =
  (fits: (clinic: NonNullable<DirectoryDoctor['clinics']>[number]) => unknown) => (doctor: DirectoryDoctor) =>
    doctor.clinics?.some((clinic) => clinic.visible && fits(clinic));

test.each<[BookingFilters, (doctor: DirectoryDoctor) => unknown]>([
  [{ name: 'dr. castaneda' }, ({ middlename, lastname }) => [middlename, lastname].includes('Castañeda')],
  [{ specializations: ['Urology'] }, ({ professional }) => professional?.mainspecialty === 'Urology'],
  [{ serviceIds: [{ name: '', id: '106' }] }, ({ professional }) => professional?.mainspecialty === 'Ophthalmology'],
  [{ hospitals: [{ name: 'Ilog Medical City' }] }, atClinic(({ hospital }) => hospital === 'Ilog Medical City')],
  [{ dayofweek: 0 }, atClinic(({ schedule }) => schedule.some(({ dayofweek }) => dayofweek === 0))],
  [{ time: ['evening'] }, atClinic(({ schedule }) => schedule.some(({ endtime }) => endtime >= '1970-01-01T19'))],
  [
    { locations: [{ name: 'Quezon City' }], hmos: [{ name: 'Alaga Plus' }], consultationtype: ['online'], fee: 900 },
    atClinic(
      ({ city, hmos, virtual, OnlineNewPxBookingFee = 0 }) =>
        city === 'Quezon City' && hmos?.includes('Alaga Plus') && virtual && OnlineNewPxBookingFee <= 900,
    ),
  ],
])('%j finds all who fit and nobody else', async (filters, fits) => {
  const tags = (doctors: DirectoryDoctor[]) => doctors.map(({ usertag }) => usertag).sort();
  const found = await everyone(filters);
  expect(found.length).toBeGreaterThan(0);
  expect(tags(found)).toEqual(tags((await everyone({})).filter(fits)));
});

test.each([
  [{ statusCode: 1000 }, '1000: Record not found'],
  [{ statusCode: 0, payload: { doctors: '{}', blockOffs: '' } }, 'payload.blockOffs: NON_OBJECT\n'],
  [{ statusCode: 0, payload: { doctors: '{"hits', blockOffs: {} } }, 'payload.doctors.hits: NON_OBJECT'],
])('the answer %j is a failure', async (body, message) => {
  await control.fault({ host: 'directory', path: searchPath, status: 200, body });
  await expect(getDoctorMatches({})).rejects.toMatchObject({ message });
});

test('a search that finds nobody may come without blocked days', async () => {
  const body = { statusCode: 0, payload: { doctors: '{"hits":{}}' } };
  await control.fault({ host: 'directory', path: searchPath, status: 200, body });
  expect(await getDoctorMatches({})).toMatchObject({ results: { hits: [] }, blockOffs: {} });
});

test('one doctor is found by the tag alone, and nobody without one', async () => {
  expect(await findDoctor('pdizon')).toMatchObject({ lastname: 'Dizon' });
  expect(await findDoctor('')).toBeUndefined();
  const pages = await fetchDoctorsByBatch([
    { usertag: 'nobody' },
    { OnDemandCampaignId: 'ondemandvideoconsult-general' },
  ]);
  expect(pages.map(({ hits }) => hits.length > 0)).toEqual([false, true]);
});

test('reference data is kept, and turns a chosen item into filters', async () => {
  await Promise.all([getReferenceData(), getReferenceData()]);
  const { referenceData, 'doctor-conditions': conditions, 'doctor-hmos': hmos } = booking();
  await getReferenceData('doctor-hospitals');
  expect(booking()['doctor-hmos']).toBe(hmos);

  const asthma = conditions.filter(({ name }) => name === 'Asthma');
  const filters = processRefDataToFilters('doctor-conditions', asthma, referenceData, ['constructor', 'Allergology']);
  expect(filters.specializations).toMatchObject([{ name: 'Allergology' }, { name: 'Pulmonology' }]);

  const more = { ...filters, hmos, locations: [{ name: 'Pasig' }, { name: 'Cebu' }], date: '2031-03-03', fee: 0 };
  expect(getFiltersCount(more)).toBe(3);
  expect(formatFiltersToText(more).map(({ text }) => text)).toEqual(['Pasig', 'Cebu', 'March 3, 2031']);
  expect(await getReferenceDataMatch('cardi')).toContainEqual({
    category: 'doctor-specializations',
    values: ['Cardiology'],
  });
});
