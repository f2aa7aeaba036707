/*
 * Describes the filters whose values are reference items: which list of choices belongs to each
 * one, and how its form field is labelled. Both objects are keyed by `ItemFilterKey`, so a new key
 * fails to compile until both have an entry.
 */
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';

import type { ItemFilterKey } from '../types';

/** The item selector (a screen) lists the choices for a filter if its param `dataType` has this value. */
export const dataTypeKeys = {
  locations: ExpectedDataTypes.doctor_locations,
  specializations: ExpectedDataTypes.doctor_specializations,
  hmos: ExpectedDataTypes.doctor_hmos,
  hospitals: ExpectedDataTypes.doctor_hospitals,
  serviceIds: ExpectedDataTypes.doctor_serviceIds,
} as const satisfies Record<ItemFilterKey, string>;

/**
 * The mapped type ties each `name` to its own key, so a field can't write to another filter by
 * mistake.
 */
export const filterFieldsDefinitions: { [Key in ItemFilterKey]: { name: Key; label: string; placeholder: string } } = {
  locations: { name: 'locations', label: 'LOCATION', placeholder: 'Select Location' },
  specializations: { name: 'specializations', label: 'SPECIALTY', placeholder: 'Select Specialty' },
  hmos: { name: 'hmos', label: 'HMO / INSURANCE PROVIDER', placeholder: 'Select HMO' },
  hospitals: { name: 'hospitals', label: 'HOSPITAL AFFILIATION', placeholder: 'Select Hospital' },
  serviceIds: { name: 'serviceIds', label: 'Service', placeholder: 'Select services' },
};
