/*
 * Provides the filter options of the directory and the suggestions for a search text. Both come
 * from one table, which is built once when the module loads, so a suggested filter has the same
 * name as the option in the reference data. Doctors are matched against the listings that the
 * caller passes in, so they can differ between calls.
 */
import { categories, conditions, services, specialties } from '../../samples/directory/specialties.ts';
import { doctors } from '../../samples/doctors.ts';
import { insurers } from '../../samples/insurers.ts';
import { getSocietyName, type Listing } from './listing.ts';
import { getPictureURL } from './pictures.ts';
import { getNames } from './search.ts';
import { matchesSearch, toSlug } from './textSearch.ts';

const maxSuggestionsPerCategory = 5;

/**
 * The search skips hidden clinics, so a city or hospital that only they have would be a filter
 * without results.
 */
const visibleClinics = doctors.flatMap((doctor) => doctor.clinics).filter(({ visible }) => visible);
const cityNames = new Set(visibleClinics.map(({ city }) => city));
const clinicsInHospitals = visibleClinics.filter(({ hospital }) => hospital);
/**
 * Several clinics in one hospital become one entry, with the city of the last of them.
 */
const citiesByHospital = new Map(clinicsInHospitals.map(({ hospital, city }) => [hospital, city]));

type ReferenceItem = { name: string; picture?: string; [field: string]: unknown };

/**
 * Sorts the given array in place. The callers pass new arrays, so the sample data keeps its order.
 */
const sortByName = (items: ReferenceItem[]) => items.sort((a, b) => a.name.localeCompare(b.name));

/**
 * The order of each list matters: `createReferenceData` numbers the options from 1, and
 * suggestions keep the first matches. Options with their own `id`, such as the services, keep it,
 * because their fields are spread last. The `serviceIds` of listings refer to those ids.
 */
const filterOptionsByCategory: Record<string, ReferenceItem[]> = {
  'doctor-specializations': sortByName(specialties.map(({ name, category: [, picture] }) => ({ name, picture }))),
  'doctor-specialization-categories': categories,
  'doctor-conditions': conditions,
  'doctor-services': services.map(({ specializations, ...service }) => service),
  'doctor-hospitals': sortByName([...citiesByHospital].map(([name, city]) => ({ name, city }))),
  'doctor-hmos': sortByName(insurers.map(({ name, code }) => ({ name, partnerCode: code }))),
  'doctor-locations': sortByName([...cityNames].map((name) => ({ name }))),
  'doctor-societies': specialties.map(({ name, societyAcronym }) => ({
    name: getSocietyName(name),
    acronym: societyAcronym,
  })),
};

/** Returns the lists from which patients choose search filters, such as specialties and cities. */
export const createReferenceData = (filesOrigin: string) =>
  Object.entries(filterOptionsByCategory).map(([category, filterOptions]) => ({
    category,
    values: filterOptions.map(({ picture, ...item }, index) => ({
      id: index + 1,
      // URLs contain "makati", not "city-of-makati".
      uri: toSlug(item.name.replace(/^City Of /, '')),
      image: picture && getPictureURL(filesOrigin, picture),
      ...item,
    })),
  }));

/** Returns filters and doctors with a matching name, grouped by category. */
export function createSuggestions(searchText: string, doctorListings: Listing[]) {
  const suggestedFilters = Object.entries(filterOptionsByCategory).map(([category, filterOptions]) => ({
    category,
    values: filterOptions.map(({ name }) => name).filter((name) => matchesSearch(searchText, name)),
  }));
  // Only names count here, unlike the `name` filter of the search, which also looks at specialties
  // and clinics.
  const matchingDoctors = doctorListings
    .filter((doctor) => matchesSearch(searchText, ...getNames(doctor)))
    .map(({ usertag, uri, name, firstname, middlename, lastname, image, gender, provider, professional }) => ({
      usertag,
      uri,
      name,
      firstname,
      middlename,
      lastname,
      image,
      gender,
      provider,
      specialty: professional.mainspecialty,
    }));
  // The limit applies to each category separately: of seven matching cities, the first five
  // remain. Categories without matches are dropped, and doctors come last.
  return [...suggestedFilters, { category: 'doctor-name', values: matchingDoctors }]
    .map(({ category, values }) => ({ category, values: values.slice(0, maxSuggestionsPerCategory) }))
    .filter(({ values }) => values.length);
}
