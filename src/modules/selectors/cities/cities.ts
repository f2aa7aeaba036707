import cityTable from './cities.json';

/** `id` is the code from the Philippine Standard Geographic Code. Cities in the capital region have no `province`. */
export type City = { name: string; id: string; region: string; province?: string };

/**
 * Don't correct the spelling of these names. The app compares them with the names in orders and in the data of
 * partners.
 */
export const PhilippineCitiesAndMunicipalities: readonly City[] = cityTable;

export const capitalRegion = 'National Capital Region (NCR)';
