import { appConfig } from '@/core/config';
import { requestObjectsToArray } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { retryWithTimeout } from '@/core/reading/retry';
import { withCrashReport } from '@/core/requests/parseResponse';
import { convertToParams } from '@/core/requests/path';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { listOf } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { Authorization, LOGCRASH_MESSAGES, LOGCRASH_TAGS, type ReferenceDataIndex, STATUS_CODES } from './constants';
import { ENDPOINTS } from './endpoints';
import {
  batchResponseSchema,
  envelope,
  hitsText,
  referenceCategory,
  searchPayload,
  suggestionCategory,
} from './schemas';
import { resultAnalytics } from './search/resultAnalytics';
import { convertFiltersToParams, setDefaultGetDoctorsParams } from './search/searchParams';
import { Booking } from './slice';
import type { BookingFilters, DirectoryDoctor, DirectoryHitsResult, ReferenceCategory } from './types';

const { NON_200, NON_ARRAY, NON_OBJECT } = COMMON_TAG_MESSAGES;

/** The directory answered, but not with what was asked for. */
export class DirectoryRefusal extends Error {
  readonly statusCode: number | undefined;

  constructor(reason: string, statusCode?: number) {
    super(reason);
    this.statusCode = statusCode;
  }
}

function refuse(reason: string, statusCode?: number): never {
  throw new DirectoryRefusal(reason, statusCode);
}

function payloadOf({ status, data }: ApiResponse): unknown {
  if (status !== 200) refuse(NON_200);
  const { statusCode, payload } = envelope(data) ?? {};
  if (statusCode === STATUS_CODES.SUCCESS) return payload;
  return refuse(LOGCRASH_MESSAGES[String(statusCode)] ?? `Unexpected Status Code: ${statusCode}`, statusCode);
}

async function ask<Value>(tag: string, path: string, params: object, read: (payload: unknown) => Value) {
  const address = appConfig.getDirectoryAPIURL + path + convertToParams({ ...params });
  const reply = await withCrashReport(tag, _get(address, undefined, { headers: { Authorization } }));
  try {
    return read(payloadOf(reply));
  } catch (refusal) {
    logCrash(tag, (refusal as Error).message)(reply, requestObjectsToArray(reply));
    throw refusal;
  }
}

/** Fetches all the lists that doctors are searched by into the store, or only one of them. */
export async function getReferenceData(index?: ReferenceDataIndex): Promise<ReferenceCategory[]> {
  const load = <Value>(shape: (payload: unknown) => Value | undefined) =>
    ask(
      LOGCRASH_TAGS.REFERENCE_DATA,
      ENDPOINTS.referenceData,
      { imageSize: '3x', index },
      (payload) => shape(payload) ?? refuse(NON_ARRAY),
    );
  if (index) {
    const data = await load(referenceCategory);
    store.dispatch(Booking.appendReferenceData({ data }));
    return [data];
  }
  const data = await load(listOf(referenceCategory));
  store.dispatch(Booking.appendAllReferenceData({ data }));
  return data;
}

/** Suggestions for a typed text. */
export const getReferenceDataMatch = (query: string) =>
  ask(
    LOGCRASH_TAGS.REFERENCE_DATA_MATCH,
    ENDPOINTS.referenceDataMatch,
    { query },
    (payload) => listOf(suggestionCategory)(payload) ?? refuse(NON_ARRAY),
  );

function readSearch(payload: unknown) {
  const { doctors, blockOffs } = searchPayload(payload) ?? refuse(`payload: ${NON_OBJECT}`);
  const lack = (name: string, value: unknown) => (value ? '' : `payload.${name}: ${NON_OBJECT}`);
  if (!doctors || !blockOffs) refuse(`${lack('blockOffs', blockOffs)}\n${lack('doctors', doctors)}`);
  return { results: hitsText(doctors) ?? refuse(`payload.doctors.hits: ${NON_OBJECT}`), blockOffs };
}

type SearchOptions = {
  /** The account's own id where none is given. */
  patientId?: string;
  /** Whether the page counts as seen by the patient. */
  analytics?: boolean;
  /** Whether the store keeps the specialties of those found. */
  save?: boolean;
};

/** One page of doctors, with their blocked days by the `_id` of each hit. */
export async function getDoctorMatches(filters?: BookingFilters, options: SearchOptions = {}) {
  const { patientId, analytics = true, save = false } = options;
  const params = setDefaultGetDoctorsParams(convertFiltersToParams(filters));
  // As a number, Monday would be left out with all else that is 0.
  const sent = { ...params, dayofweek: params.dayofweek?.toString() };
  const page = await ask(LOGCRASH_TAGS.GET_DOCTORS, ENDPOINTS.doctorMatches, sent, readSearch);
  if (analytics) void resultAnalytics(params, page.results, patientId);
  if (save) store.dispatch(Booking.save(page.results));
  return page;
}

/** The directory's record of this very doctor, or none when it has none. */
export async function findDoctor(usertag?: string, { save = false } = {}): Promise<DirectoryDoctor | undefined> {
  if (!usertag) return undefined;
  const { results } = await getDoctorMatches({ usertag }, { analytics: false, save });
  return results.hits.find(({ _source }) => _source.usertag === usertag)?._source;
}

/** The same after a press on a doctor, which outlasts a lost answer. */
export const findDoctorWithRetry = (usertag?: string) => retryWithTimeout(() => findDoctor(usertag));

/** Several searches in one call; the criteria are sent as they are, and answered in their order. */
export function fetchDoctorsByBatch(filterCriteria: object[]): Promise<DirectoryHitsResult[]> {
  const request = _post(appConfig.getDirectoryAPIURL + ENDPOINTS.doctorsMultiple, undefined, { filterCriteria });
  const results = request
    .then(parseAs(batchResponseSchema))
    .then(({ payload }) => payload.doctors.map((one) => hitsText(one) ?? refuse(`payload.doctors: ${NON_OBJECT}`)));
  return withCrashReport(LOGCRASH_TAGS.GET_DOCTORS_MULTIPLE, results);
}
