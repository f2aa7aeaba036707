/** How each of the directory's lists is shown. `card` and `viewAll` name its presses in analytics. */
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

export type PageIndex = keyof typeof DirectoryPages;

export const isPageIndex = (text: unknown): text is PageIndex =>
  typeof text === 'string' && Object.hasOwn(DirectoryPages, text);

/** The sections of the directory's home. */
export const homeSections = [
  'doctor-specialization-categories',
  'doctor-conditions',
  'doctor-services',
  'doctor-hospitals',
  'doctor-hmos',
] as const;
