import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { number as parseNumber } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';
import type { ReferenceListId } from '@/modules/directory/constants';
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

const MAX_PAGE_SIZE = 50;
/** Weekdays are numbered from 0 (Monday) to 6 (Sunday). */
const MAX_WEEKDAY = 6;

const textListFilters: BookingFilterKey[] = [...mustBeArray, 'societies', 'userTagList', 'OnDemandCampaignId'];
const numberFilters: BookingFilterKey[] = ['fee', 'dayofweek', 'limit', 'offset', 'seed'];

const getListItems = (listId: ReferenceListId) => Object.values<ReferenceItem>(store.getState().Booking[listId] ?? []);

function parseNumberFilter(filterKey: BookingFilterKey, text?: string): number | undefined {
  const value = parseNumber(text);
  if (value === undefined || !Number.isSafeInteger(value) || value < 0) return undefined;
  if (filterKey === 'limit') return value === 0 ? undefined : Math.min(value, MAX_PAGE_SIZE);
  if (filterKey === 'dayofweek' && value > MAX_WEEKDAY) return undefined;
  return value;
}

function parseDateFilter(text = ''): string | undefined {
  const isValidDate = parseDate(text, calendarDateFormat).isValid();
  return isValidDate ? text : undefined;
}

/** Skips unknown names. */
function findListItems(listId: ReferenceListId, names: string[]): ReferenceItem[] {
  const listItems = getListItems(listId);
  const matchingItems = names.map((searchedName) => listItems.find(({ name }) => name === searchedName));
  return matchingItems.filter((item) => item !== undefined);
}

const isNonEmptyText = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** Converts a URL parameter to the value of a filter. */
function parseFilterValue(filterKey: BookingFilterKey, parameterValue: unknown) {
  // If a parameter occurs several times in the URL, `parameterValue` is a list.
  const texts = [parameterValue].flat().filter(isNonEmptyText);
  const [firstText] = texts;
  // The link only contains the names of items, such as hospitals, so look up the items.
  const referenceListId = getValueByKey<ReferenceListId>(URLParamsToRefDataIndex, filterKey);
  if (referenceListId) return findListItems(referenceListId, texts);
  if (textListFilters.includes(filterKey)) return texts;
  if (numberFilters.includes(filterKey)) return parseNumberFilter(filterKey, firstText);
  if (filterKey === 'date') return parseDateFilter(firstText);
  return firstText;
}

/** Returns the filters of a link such as "…?specializations=Cardiology&fee=500". */
function getQueryFilters(params: LinkParams): BookingFilters {
  const filterEntries = Object.entries(params).flatMap(([parameterName, parameterValue]) => {
    const filterKey = getValueByKey(URLParamsAliases, parameterName) ?? getValueByKey(BookingFilterKeys, parameterName);
    if (!filterKey) return [];
    const filterValue = parseFilterValue(filterKey, parameterValue);
    return filterValue === undefined ? [] : [[filterKey, filterValue]];
  });
  return { ...DEFAULT_FILTER, ...Object.fromEntries(filterEntries) };
}

/** Returns the filters of a link such as "…/specializations/cardiology". */
function getPathFilters({ filterKey, filterValue }: LinkParams): BookingFilters | undefined {
  const listId = getValueByKey(LINKING_FILTERS_REFS, filterKey);
  if (!listId) return undefined;
  const slug = String(filterValue ?? '').toLowerCase();
  const linkedItem = getListItems(listId).find(({ uri: itemSlug = '' }) => itemSlug.toLowerCase() === slug);
  return linkedItem && createFilters(linkedItem, listId);
}

/**
 * Returns the search filters that a link to the directory contains, or undefined if the link is invalid. The reference
 * data (the directory's lists of specialties, hospitals and so on) has to be in the store.
 */
export const getLinkFilters = (params: LinkParams = {}) =>
  params.isSearch ? getQueryFilters(params) : getPathFilters(params);
