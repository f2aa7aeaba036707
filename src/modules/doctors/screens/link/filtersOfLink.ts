import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { number } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { getOwnEntry } from '@/core/values';
import type { ReferenceDataIndex } from '@/modules/directory/constants';
import {
  type BookingFilterKey,
  BookingFilterKeys,
  DEFAULT_FILTER,
  mustBeArray,
  URLParamsAliases,
  URLParamsToRefDataIndex,
} from '@/modules/directory/filters';
import { LINKING_FILTERS_REFS } from '@/modules/directory/linkFilters';
import { createFilters } from '@/modules/directory/pages/createFilters';
import type { LinkParams } from '@/modules/directory/routeNames';
import type { BookingFilters, ReferenceItem } from '@/modules/directory/types';

const LARGEST_PAGE = 50;

const lists: BookingFilterKey[] = [...mustBeArray, 'societies', 'userTagList', 'OnDemandCampaignId'];
const numbers: BookingFilterKey[] = ['fee', 'dayofweek', 'limit', 'offset', 'seed'];

const itemsOf = (index: ReferenceDataIndex) => Object.values<ReferenceItem>(store.getState().Booking[index] ?? []);

function wholeNumber(key: BookingFilterKey, text?: string) {
  const value = number(text);
  if (value === undefined || !Number.isSafeInteger(value) || value < 0) return;
  if (key === 'limit') return Math.min(value, LARGEST_PAGE) || undefined;
  return key === 'dayofweek' && value > 6 ? undefined : value;
}

/** Undefined for what this filter can't hold. */
function valueFor(key: BookingFilterKey, given: unknown) {
  const texts = [given].flat().filter((one): one is string => typeof one === 'string' && one !== '');
  const [first] = texts;
  const index = URLParamsToRefDataIndex[key];
  if (index) return texts.flatMap((text) => itemsOf(index).find(({ name }) => name === text) ?? []);
  if (lists.includes(key)) return texts;
  if (numbers.includes(key)) return wholeNumber(key, first);
  return key === 'date' && !parseDate(first ?? '', calendarDateFormat).isValid() ? undefined : first;
}

function ofQuery(params: LinkParams): BookingFilters {
  const given = Object.entries(params).flatMap(([name, values]) => {
    const key = getOwnEntry(URLParamsAliases, name) ?? getOwnEntry(BookingFilterKeys, name);
    const value = key && valueFor(key, values);
    return value === undefined ? [] : [[key, value]];
  });
  return { ...DEFAULT_FILTER, ...Object.fromEntries(given) };
}

function ofPath({ filterKey, filterValue }: LinkParams): BookingFilters | undefined {
  const index = getOwnEntry(LINKING_FILTERS_REFS, filterKey);
  const slug = String(filterValue ?? '').toLowerCase();
  const item = index && itemsOf(index).find(({ uri = '' }) => uri.toLowerCase() === slug);
  return item && createFilters(item, index);
}

/** The search that a link to the directory asks for, by the lists in the store. None for a path that names nothing. */
export const filtersOfLink = (params: LinkParams = {}) => (params.isSearch ? ofQuery(params) : ofPath(params));
