/**
 * The reference lists (all specialties, all hospitals and so on) that the patient can browse, by their id.
 * `cardAnalyticsId` and `viewAllAnalyticsId` are the analytics ids of the list's tiles and of its "View All" button.
 */
export const DirectoryPages = {
  'doctor-specialization-categories': {
    title: 'Specializations',
    textOnly: false,
    cardAnalyticsId: 'DoctorsFindDoctor_SpecializationCard',
    viewAllAnalyticsId: 'DoctorsFindDoctor_ViewSpecializationsButton',
  },
  'doctor-conditions': {
    title: 'Diagnosed Conditions',
    textOnly: false,
    cardAnalyticsId: 'DoctorsFindDoctor_ConditionsCard',
    viewAllAnalyticsId: 'DoctorsFindDoctor_ViewConditionsButton',
  },
  'doctor-services': {
    title: 'Medical Services',
    textOnly: false,
    cardAnalyticsId: 'DoctorsFindDoctor_ServiceCard',
    viewAllAnalyticsId: 'DoctorsFindDoctor_ViewServicesButton',
  },
  'doctor-hospitals': {
    title: 'Hospitals',
    textOnly: true,
    cardAnalyticsId: 'DoctorsFindDoctor_HospitalCard',
    viewAllAnalyticsId: 'DoctorsFindDoctor_ViewHospitalsButton',
  },
  'doctor-hmos': {
    title: 'Health Cards',
    textOnly: true,
    cardAnalyticsId: 'DoctorsFindDoctor_HMOCard',
    viewAllAnalyticsId: 'DoctorsFindDoctor_ViewHMOsButton',
  },
  'doctor-locations': { title: 'Cities', textOnly: true, cardAnalyticsId: undefined, viewAllAnalyticsId: undefined },
  'doctor-specializations': {
    title: 'Specializations',
    textOnly: true,
    cardAnalyticsId: undefined,
    viewAllAnalyticsId: undefined,
  },
} as const;

export type DirectoryListId = keyof typeof DirectoryPages;

export const isDirectoryListId = (value: unknown): value is DirectoryListId =>
  typeof value === 'string' && Object.hasOwn(DirectoryPages, value);

/** The lists that the directory's home screen shows. */
export const homeListIds = [
  'doctor-specialization-categories',
  'doctor-conditions',
  'doctor-services',
  'doctor-hospitals',
  'doctor-hmos',
] as const;
