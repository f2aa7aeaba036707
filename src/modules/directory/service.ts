import { appConfig } from '@/core/config';
import { requestObjectsToArray } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { retryWithTimeout } from '@/core/reading/retry';
import { withCrashReport } from '@/core/requests/parseResponse';
import { convertToParams } from '@/core/requests/path';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { listOf, type Schema, text } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { isRecord } from '@/core/values';

import {
  Authorization as emptyHeader,
  LOGCRASH_MESSAGES,
  LOGCRASH_TAGS,
  type ReferenceListId,
  STATUS_CODES,
} from './constants';
import { ENDPOINTS } from './endpoints';
import {
  batchResponseSchema,
  blockOffsByHitSchema,
  directoryResponseSchema,
  referenceListSchema,
  resultsJSONSchema,
  suggestionCategorySchema,
} from './schemas';
import { resultAnalytics } from './search/resultAnalytics';
import { convertFiltersToParams, setDefaultGetDoctorsParams } from './search/searchParams';
import { Booking } from './slice';
import type { BookingFilters, DirectoryDoctor, DirectoryHitsResult, ReferenceCategory } from './types';

const { NON_200, NON_ARRAY, NON_OBJECT: INVALID_DATA } = COMMON_TAG_MESSAGES;

/** The doctor directory has sent an error or an invalid response. */
export class DirectoryError extends Error {
  readonly statusCode: number | undefined;

  constructor(reason: string, statusCode?: number) {
    super(reason);
    this.statusCode = statusCode;
  }
}

function getPayload({ status, data }: ApiResponse): unknown {
  if (status !== 200) throw new DirectoryError(NON_200);
  const { statusCode, payload } = directoryResponseSchema(data) ?? {};
  if (statusCode === STATUS_CODES.SUCCESS) return payload;
  const reason = LOGCRASH_MESSAGES[String(statusCode)] ?? `Unexpected Status Code: ${statusCode}`;
  throw new DirectoryError(reason, statusCode);
}

function parseOrThrow<Value>(schema: Schema<Value>, input: unknown, { errorMessage }: { errorMessage: string }): Value {
  const value = schema(input);
  if (value === undefined) throw new DirectoryError(errorMessage);
  return value;
}

type DirectoryRequest<Value> = {
  logTag: string;
  path: string;
  params: object;
  parsePayload: (payload: unknown) => Value;
};

async function fetchFromDirectory<Value>({ logTag, path, params, parsePayload }: DirectoryRequest<Value>) {
  const url = appConfig.getDirectoryAPIURL + path + convertToParams({ ...params });
  // The directory needs no credential. An empty value removes the header.
  const headersWithoutCredential = { Authorization: emptyHeader };
  const request = _get(url, undefined, { headers: headersWithoutCredential });
  const response = await withCrashReport(logTag, request);
  try {
    return parsePayload(getPayload(response));
  } catch (error) {
    // `withCrashReport` only reports rejected requests, so report invalid responses here.
    const sendCrashReport = logCrash(logTag, (error as Error).message);
    const additionalDetails = requestObjectsToArray(response);
    sendCrashReport(response, additionalDetails);
    throw error;
  }
}

/** Fetches a reference list, such as all hospitals, and saves it in the store. Without `listId`, fetches all lists. */
export async function getReferenceData(listId?: ReferenceListId): Promise<ReferenceCategory[]> {
  const fetchReferenceData = <Value>(schema: Schema<Value>) =>
    fetchFromDirectory({
      logTag: LOGCRASH_TAGS.REFERENCE_DATA,
      path: ENDPOINTS.referenceData,
      params: { imageSize: '3x', index: listId },
      parsePayload: (payload) => parseOrThrow(schema, payload, { errorMessage: NON_ARRAY }),
    });

  if (listId) {
    const referenceList = await fetchReferenceData(referenceListSchema);
    store.dispatch(Booking.appendReferenceData({ data: referenceList }));
    return [referenceList];
  }
  const referenceLists = await fetchReferenceData(listOf(referenceListSchema));
  store.dispatch(Booking.appendAllReferenceData({ data: referenceLists }));
  return referenceLists;
}

/** Fetches the search suggestions for a typed text. */
export const getReferenceDataMatch = (searchText: string) =>
  fetchFromDirectory({
    logTag: LOGCRASH_TAGS.REFERENCE_DATA_MATCH,
    path: ENDPOINTS.referenceDataMatch,
    params: { query: searchText },
    parsePayload: (payload) => parseOrThrow(listOf(suggestionCategorySchema), payload, { errorMessage: NON_ARRAY }),
  });

function parseSearchPayload(payload: unknown) {
  if (!isRecord(payload)) throw new DirectoryError(`payload: ${INVALID_DATA}`);
  const resultsJSONText = text(payload.doctors);
  const blockOffs = blockOffsByHitSchema(payload.blockOffs);
  if (!resultsJSONText || !blockOffs) {
    const blockOffsError = blockOffs ? '' : `payload.blockOffs: ${INVALID_DATA}`;
    const doctorsError = resultsJSONText ? '' : `payload.doctors: ${INVALID_DATA}`;
    throw new DirectoryError(`${blockOffsError}\n${doctorsError}`);
  }

  const results = parseOrThrow(resultsJSONSchema, resultsJSONText, {
    errorMessage: `payload.doctors.hits: ${INVALID_DATA}`,
  });
  return { results, blockOffs };
}

type SearchOptions = {
  /** The patient id for analytics. By default, the id of the account. */
  patientId?: string;
  /** Whether analytics count the results as viewed by the patient. */
  shouldLogViews?: boolean;
  /** Whether to save the specialties of the doctors in the store. */
  save?: boolean;
};

/** Fetches one page of the doctor search. */
export async function getDoctorMatches(filters?: BookingFilters, options: SearchOptions = {}) {
  const { patientId, shouldLogViews = true, save: shouldSaveResults = false } = options;
  const searchParams = setDefaultGetDoctorsParams(convertFiltersToParams(filters));
  const { results, blockOffs } = await fetchFromDirectory({
    logTag: LOGCRASH_TAGS.GET_DOCTORS,
    path: ENDPOINTS.doctorMatches,
    // Send Monday as the text "0", because `convertToParams` skips the number 0.
    params: { ...searchParams, dayofweek: searchParams.dayofweek?.toString() },
    parsePayload: parseSearchPayload,
  });
  if (shouldLogViews) void resultAnalytics(searchParams, results, patientId);
  if (shouldSaveResults) store.dispatch(Booking.save(results));
  return { results, blockOffs };
}

/** Fetches a doctor by usertag. Returns `undefined` if the directory doesn't have that doctor. */
export async function findDoctor(usertag?: string, { save = false } = {}): Promise<DirectoryDoctor | undefined> {
  if (!usertag) return undefined;
  const { results } = await getDoctorMatches({ usertag }, { shouldLogViews: false, save });
  const doctorHit = results.hits.find(({ _source }) => _source.usertag === usertag);
  return doctorHit?._source;
}

/** Like `findDoctor`, but retries after an outage. Use this while a patient is waiting for the doctor's profile. */
export const findDoctorWithRetry = (usertag?: string) => retryWithTimeout(() => findDoctor(usertag));

/** Runs several searches in one request. Returns their results in the order of `filterCriteria`. */
export function fetchDoctorsByBatch(filterCriteria: object[]): Promise<DirectoryHitsResult[]> {
  const url = appConfig.getDirectoryAPIURL + ENDPOINTS.doctorsMultiple;
  const request = _post(url, undefined, { filterCriteria })
    .then(parseAs(batchResponseSchema))
    .then(({ payload: { doctors: resultsOfSearches } }) =>
      resultsOfSearches.map((resultsJSON) =>
        parseOrThrow(resultsJSONSchema, resultsJSON, { errorMessage: `payload.doctors: ${INVALID_DATA}` }),
      ),
    );
  return withCrashReport(LOGCRASH_TAGS.GET_DOCTORS_MULTIPLE, request);
}
