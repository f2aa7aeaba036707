/** By the words that a link to the doctor directory may filter by, the list in which their values stand. */
export const LINKING_FILTERS_REFS = {
  city: 'doctor-locations',
  hospital: 'doctor-hospitals',
  specialty: 'doctor-specialization-categories',
  specializations: 'doctor-specializations',
  conditions: 'doctor-conditions',
  services: 'doctor-services',
  hmo: 'doctor-hmos',
} as const;
