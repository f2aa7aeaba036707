import { path } from '@/core/requests/path';

/** On the doctor directory's own address. */
export const ENDPOINTS = {
  referenceData: '/publicdirectory/v2/referencedata',
  referenceDataMatch: '/publicdirectory/v2/referencedatamatch',
  doctors: '/esdoctor/getdoctors',
  societies: (doctorId: string) => path`/esdoctorsociety/${doctorId}`,
  hospitals: '/esdoctor/getnearesthospitals',
  doctorMatches: '/directory/getdoctors',
  /** A POST with `filterCriteria`. */
  doctorsMultiple: '/directory/querydoctorinfobybatch',
};
