import { type QueryValues, query } from '@/core/requests/path';

/** The query as a form writes it, with "+" for a blank; `id` goes by the type's name, as in "profileid". */
function generateQueryParams(type: string, params?: QueryValues | null): string {
  const named = Object.entries(params ?? {}).map(([key, value]) => [key === 'id' ? `${type}id` : key, value]);
  return query(Object.fromEntries(named)).slice(1).replaceAll('%20', '+');
}

const createMedkitEndpoint = (type: string) => (params?: QueryValues | null) =>
  [`/medkit/${type}`, generateQueryParams(type, params)].filter(Boolean).join('?');

export const ENDPOINTS = {
  profile: createMedkitEndpoint('profile'),
  brand: createMedkitEndpoint('brand'),
  generic: createMedkitEndpoint('generic'),
  category: createMedkitEndpoint('category'),
};
