import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  lastVisit: '/babybook/lastvisit',
  growthData: '/babybook/growthdata',
  patientGrowthData: '/babybook/patient/growthdata',
  immunizations: '/babybook/immunizations',
  pastConsultations: '/babybook/pastconsultations',
  immunizationsReference: '/babybook/immunizations/reference',
  upcomingImmunizations: '/babybook/immunizations/upcoming',
  patientImmunizations: '/babybook/patient/immunizations',
  patientImmunization: '/babybook/patient/immunization',
  consultationDetails: '/babybook/consultationdetails',
  requestData: '/babybook/patient/requestdata',
  tokens: '/babybook/tokens',
  healthUpdateForm: '/babybook/healthupdate/form',
  latestResponse: '/babybook/healthupdate/response/latest',
  responseByAppointment: '/babybook/healthupdate/response/pqe',
  response: (id: string) => path`/babybook/healthupdate/response/${id}`,
  completeResponse: (id: string) => path`/babybook/healthupdate/response/${id}/complete`,
  submitResponse: (id: string) => path`/babybook/healthupdate/response/${id}/submit`,
  feedback: '/babybook/feedback',
  milestones: (months: number) => path`/babybook/milestones/${months}`,
};
