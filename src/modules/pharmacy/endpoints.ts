import { type QueryValues, query } from '@/core/requests/path';

/** Creates the query of a URL. For the resource "profile", the param `id` is renamed to "profileid". */
function generateQueryParams(resource: string, params?: QueryValues | null): string {
  const idParamName = `${resource}id`;
  const entries = Object.entries(params ?? {}).map(([name, value]) => [name === 'id' ? idParamName : name, value]);
  const encodedQuery = query(Object.fromEntries(entries));
  const withoutQuestionMark = encodedQuery.slice(1);
  return withoutQuestionMark.replaceAll('%20', '+');
}

const createMedkitEndpoint = (resource: string) => (params?: QueryValues | null) => {
  const queryParams = generateQueryParams(resource, params);
  return queryParams ? `/medkit/${resource}?${queryParams}` : `/medkit/${resource}`;
};

export const ENDPOINTS = {
  profile: createMedkitEndpoint('profile'),
  brand: createMedkitEndpoint('brand'),
  generic: createMedkitEndpoint('generic'),
  category: createMedkitEndpoint('category'),
};
