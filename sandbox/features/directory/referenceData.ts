import { categories, conditions, services, specialties } from '../../samples/directory/specialties.ts';
import { doctors } from '../../samples/doctors.ts';
import { insurers } from '../../samples/insurers.ts';
import { type Listing, societyOf } from './listing.ts';
import { getPictureURL } from './pictures.ts';
import { namesOf } from './search.ts';
import { isFoundIn, slugOf } from './words.ts';

const suggested = 5;

const clinics = doctors.flatMap((doctor) => doctor.clinics).filter(({ visible }) => visible);
const cityOfHospital = new Map(
  clinics.filter(({ hospital }) => hospital).map(({ hospital, city }) => [hospital, city]),
);

type Item = { name: string; picture?: string; [field: string]: unknown };

const byName = (items: Item[]) => items.sort((a, b) => a.name.localeCompare(b.name));

const lists: Record<string, Item[]> = {
  'doctor-specializations': byName(specialties.map(({ name, group: [, picture] }) => ({ name, picture }))),
  'doctor-specialization-categories': categories,
  'doctor-conditions': conditions,
  'doctor-services': services.map(({ specializations, ...service }) => service),
  'doctor-hospitals': byName([...cityOfHospital].map(([name, city]) => ({ name, city }))),
  'doctor-hmos': byName(insurers.map(({ name, code }) => ({ name, partnerCode: code }))),
  'doctor-locations': byName([...new Set(clinics.map(({ city }) => city))].map((name) => ({ name }))),
  'doctor-societies': specialties.map(({ name, society }) => ({ name: societyOf(name), acronym: society })),
};

/** The lists that doctors are searched by. */
export const referenceData = (filesOrigin: string) =>
  Object.entries(lists).map(([category, items]) => ({
    category,
    values: items.map(({ picture, ...item }, place) => ({
      id: place + 1,
      // Links say "makati", not "city-of-makati".
      uri: slugOf(item.name.replace(/^City Of /, '')),
      image: picture && getPictureURL(filesOrigin, picture),
      ...item,
    })),
  }));

/** What a typed text may mean: a few names from each list, and a few doctors. */
export function suggestionsFor(typed: string, listings: Listing[]) {
  const named = Object.entries(lists).map(([category, items]) => ({
    category,
    values: items.map(({ name }) => name).filter((name) => isFoundIn(typed, name)),
  }));
  const people = listings
    .filter((doctor) => isFoundIn(typed, ...namesOf(doctor)))
    .map(({ usertag, uri, name, firstname, middlename, lastname, image, gender, provider, professional }) => ({
      ...{ usertag, uri, name, firstname, middlename, lastname, image, gender, provider },
      specialty: professional.mainspecialty,
    }));
  return [...named, { category: 'doctor-name', values: people }]
    .map(({ category, values }) => ({ category, values: values.slice(0, suggested) }))
    .filter(({ values }) => values.length);
}
