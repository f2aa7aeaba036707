import { type QueryValues, query } from '@/core/requests/path';

/** Encodes spaces as "+". Renames the param `id` to the one that the endpoint expects, for example "profileid". */
function generateQueryParams(type: string, params?: QueryValues | null): string {
  const entries = Object.entries(params ?? {}).map(([key, value]) => [key === 'id' ? `${type}id` : key, value]);
  const encodedQuery = query(Object.fromEntries(entries));
  const withoutQuestionMark = encodedQuery.slice(1);
  return withoutQuestionMark.replaceAll('%20', '+');
}

const createMedkitEndpoint = (type: string) => (params?: QueryValues | null) => {
  const queryParams = generateQueryParams(type, params);
  return queryParams ? `/medkit/${type}?${queryParams}` : `/medkit/${type}`;
};

export const ENDPOINTS = {
  profile: createMedkitEndpoint('profile'),
  brand: createMedkitEndpoint('brand'),
  generic: createMedkitEndpoint('generic'),
  category: createMedkitEndpoint('category'),
};
