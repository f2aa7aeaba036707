import cityTable from './cities.json';

/** `id` is the code from the Philippine Standard Geographic Code. Cities in the capital region have no `province`. */
export type City = { name: string; id: string; region: string; province?: string };

/** The app compares these names with the names in orders and in partners' data. Don't correct any spelling. */
export const PhilippineCitiesAndMunicipalities: readonly City[] = cityTable;

export const capitalRegion = 'National Capital Region (NCR)';
