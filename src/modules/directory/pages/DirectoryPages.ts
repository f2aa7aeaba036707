/**
 * The reference lists (all specialties, all hospitals and so on) that the patient can browse, by their id. `card` and
 * `viewAll` are the analytics ids of the list's tiles and of its "View All" button.
 */
export const DirectoryPages = {
  'doctor-specialization-categories': {
    title: 'Specializations',
    textOnly: false,
    card: 'DoctorsFindDoctor_SpecializationCard',
    viewAll: 'DoctorsFindDoctor_ViewSpecializationsButton',
  },
  'doctor-conditions': {
    title: 'Diagnosed Conditions',
    textOnly: false,
    card: 'DoctorsFindDoctor_ConditionsCard',
    viewAll: 'DoctorsFindDoctor_ViewConditionsButton',
  },
  'doctor-services': {
    title: 'Medical Services',
    textOnly: false,
    card: 'DoctorsFindDoctor_ServiceCard',
    viewAll: 'DoctorsFindDoctor_ViewServicesButton',
  },
  'doctor-hospitals': {
    title: 'Hospitals',
    textOnly: true,
    card: 'DoctorsFindDoctor_HospitalCard',
    viewAll: 'DoctorsFindDoctor_ViewHospitalsButton',
  },
  'doctor-hmos': {
    title: 'Health Cards',
    textOnly: true,
    card: 'DoctorsFindDoctor_HMOCard',
    viewAll: 'DoctorsFindDoctor_ViewHMOsButton',
  },
  'doctor-locations': { title: 'Cities', textOnly: true, card: undefined, viewAll: undefined },
  'doctor-specializations': { title: 'Specializations', textOnly: true, card: undefined, viewAll: undefined },
} as const;

/** The id of a reference list that the patient can browse. */
export type DirectoryListId = keyof typeof DirectoryPages;

export const isDirectoryListId = (value: unknown): value is DirectoryListId =>
  typeof value === 'string' && Object.hasOwn(DirectoryPages, value);

/** The reference lists on the directory's home screen. */
export const homeListIds = [
  'doctor-specialization-categories',
  'doctor-conditions',
  'doctor-services',
  'doctor-hospitals',
  'doctor-hmos',
] as const;
