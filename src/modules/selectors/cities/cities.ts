import table from './cities.json';

/** `id` is its Philippine Standard Geographic Code. Those of the capital region have no province. */
export type City = { name: string; id: string; region: string; province?: string };

/** Orders and partners compare these texts letter by letter. */
export const PhilippineCitiesAndMunicipalities: readonly City[] = table;

export const capitalRegion = 'National Capital Region (NCR)';
