import { type QueryValues, query } from '@/core/requests/path';

/** Renames the param `id`, for example to "profileid". */
function generateQueryParams(resource: string, params?: QueryValues | null): string {
  const entries = Object.entries(params ?? {}).map(([key, value]) => [key === 'id' ? `${resource}id` : key, value]);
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
