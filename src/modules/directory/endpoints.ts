import { path } from '@/core/requests/path';

/** The endpoints of the directory server. Use these paths with `appConfig.getDirectoryAPIURL`. */
export const ENDPOINTS = {
  referenceData: '/publicdirectory/v2/referencedata',
  referenceDataMatch: '/publicdirectory/v2/referencedatamatch',
  doctors: '/esdoctor/getdoctors',
  societies: (doctorId: string) => path`/esdoctorsociety/${doctorId}`,
  hospitals: '/esdoctor/getnearesthospitals',
  doctorMatches: '/directory/getdoctors',
  doctorsMultiple: '/directory/querydoctorinfobybatch',
};
