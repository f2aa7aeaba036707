/**
 * The reference list for each filter in a link to the doctor directory. The link ".../city/manila" searches for the
 * item "manila" of the city list, and ".../city" shows the whole list.
 */
export const LINKING_FILTERS_REFS = {
  city: 'doctor-locations',
  hospital: 'doctor-hospitals',
  specialty: 'doctor-specialization-categories',
  specializations: 'doctor-specializations',
  conditions: 'doctor-conditions',
  services: 'doctor-services',
  hmo: 'doctor-hmos',
} as const;
