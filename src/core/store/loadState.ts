import { isRecord } from '@/core/values';
import type { KeyValueStore } from '@/platform/storage.types';

import type { Action } from './createReducer';
import { createLazyProperty } from './lazyEntries';
import { restore } from './restore';
import { type RootState, rootReducer } from './rootReducer';
import { type SavedSlice, savedSliceNames, savedSliceReducers } from './slices';
import { getConversationId } from './storageEntries';

/** Called when a slice can't be loaded or saved. */
export type StorageFailureListener = (sliceName: string, failure: unknown) => void;

/**
 * Shows the expected type of each entry in a field: `[]` stands for any list, and `{}` for any object. The key '*'
 * applies to all entries.
 */
type EntrySamples = Record<string, object>;

const allLists: EntrySamples = { '*': [] };
const allObjects: EntrySamples = { '*': {} };

/** The expected types of entries that the initial state doesn't contain. */
const entrySamplesBySlice: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], EntrySamples>> } = {
  BabyBook: {
    growthData: allLists,
    patientGrowthData: allLists,
    pastConsultationsPQEList: allLists,
  },
  Delivery: { allOrders: { data: [] } },
  DoctorPatientsList: {
    data: allObjects,
    patients: allObjects,
    doctors: allObjects,
    allBills: { data: [] },
  },
  EventsList: {
    future: allLists,
    pending: allLists,
    denied: allLists,
    unlisted: allLists,
    moveRequests: allLists,
    blockedDays: allLists,
  },
  HMODirect: { memberships: allLists },
  Partner: { partnersBranches: allLists },
  Pharmacy: { tempPrescriptionItems: allLists, coupons: allLists, breakdown: allLists },
};

/**
 * Loads the saved state when the app starts. Some reducers change their slice at this time, for example after an app
 * update. The caller doesn't have to save `unchangedSlices` again.
 */
export function loadState(storage: KeyValueStore, reportFailure: StorageFailureListener) {
  const initialState = rootReducer(undefined, { type: 'store/START' });
  const { savedState, chatItems } = readStorage(storage, reportFailure);
  // If the `Chat` slice is missing or unreadable, create one for the saved messages.
  const hasMessages = Object.keys(chatItems).length > 0;
  if (hasMessages) savedState.Chat ??= {};
  const changedSlices: Partial<RootState> = {};
  const unchangedSlices: Partial<RootState> = {};

  for (const sliceName of savedSliceNames) {
    if (!savedState[sliceName]) continue;
    savedState[sliceName] = removeInvalidFields(savedState[sliceName], {
      initialSlice: initialState[sliceName],
      entrySamples: entrySamplesBySlice[sliceName],
      onInvalidField: () => reportFailure(sliceName, createUnreadableError()),
    });
    const mergedSlice = { ...initialState[sliceName], ...savedState[sliceName] };
    try {
      const reducer = savedSliceReducers[sliceName] as (slice: unknown, action: Action) => unknown;
      // Some slices in `savedState` are still unchecked, so a reducer must only read its own slice.
      const restoredSlice = reducer(mergedSlice, restore(savedState));
      const isUnchanged = restoredSlice === mergedSlice;
      const targetSlices = isUnchanged ? unchangedSlices : changedSlices;
      Object.assign(targetSlices, { [sliceName]: restoredSlice });
    } catch (failure) {
      reportFailure(sliceName, failure);
    }
  }
  // Add the messages only now, because `removeInvalidFields` would parse all of them. A loaded `Chat` slice is always
  // in `unchangedSlices`, because its reducer doesn't handle `restore`.
  if (unchangedSlices.Chat) unchangedSlices.Chat = { ...unchangedSlices.Chat, chatItems };
  return { state: { ...initialState, ...changedSlices, ...unchangedSlices }, unchangedSlices };
}

/** Skips and reports unreadable values. */
function readStorage(storage: KeyValueStore, reportFailure: StorageFailureListener) {
  const savedState: Record<string, object> = {};
  const chatItems: RootState['Chat']['chatItems'] = {};
  for (const key of storage.keys()) {
    const json = storage.get(key);
    const conversationId = getConversationId(key);
    const isConversation = conversationId !== undefined;
    if (isConversation) {
      // Parsing thousands of messages would delay the start, so each conversation is parsed when it is first read.
      const messagesProperty = createLazyProperty(() => parseMessages(json, reportFailure));
      Object.defineProperty(chatItems, conversationId, messagesProperty);
      continue;
    }
    const slice = parseJSON(json);
    if (isRecord(slice)) savedState[key] = slice;
    else reportFailure(key, createUnreadableError());
  }
  return { savedState, chatItems };
}

function parseMessages(json: string | undefined, reportFailure: StorageFailureListener) {
  const messages = parseJSON(json);
  if (Array.isArray(messages)) return messages.filter(isNotNull);
  // Reporting needs the store, which can't be used while a reducer reads these messages.
  setTimeout(() => reportFailure('Chat', createUnreadableError()));
  return undefined;
}

/** Replaces the error of the JSON parser, because its message would add the patient's data to a crash report. */
const createUnreadableError = () => new Error('A saved record cannot be read.');

type FieldChecks = {
  initialSlice: object;
  entrySamples?: Partial<Record<string, EntrySamples>>;
  onInvalidField: () => void;
};

/**
 * Removes fields whose type differs from the slice's initial state. Older versions of the app may have saved such
 * fields.
 */
function removeInvalidFields(savedSlice: object, { initialSlice, entrySamples = {}, onInvalidField }: FieldChecks) {
  const initialFields = new Map(Object.entries(initialSlice));
  const savedFields = Object.entries(savedSlice);
  const validFields = savedFields.filter(([name, value]) => hasSameType(initialFields.get(name), value));
  if (validFields.length < savedFields.length) onInvalidField();
  const repairedFields = validFields.map(([name, value]) => [
    name,
    repairEntries(value, initialFields.get(name), entrySamples[name]),
  ]);
  return Object.fromEntries(repairedFields);
}

const isEmptyObject = (value: unknown) => value != null && Object.keys(value).length === 0;

const isNotNull = (value: unknown) => value !== null;

const removeNullItems = (value: unknown) => (Array.isArray(value) ? value.filter(isNotNull) : value);

/**
 * Invalid entries would make a screen crash, so they are replaced with the entry of the initial state. If there is
 * none, they are removed.
 */
function repairEntries(fieldValue: unknown, initialValue: unknown, entrySamples: EntrySamples = {}): unknown {
  if (!isRecord(fieldValue)) return removeNullItems(fieldValue);

  const initialEntries: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  // An object that is empty in the initial state is a dictionary, which later gets an entry for each id.
  const isDictionary = isEmptyObject(initialValue);
  const isValid = (key: string, entry: unknown) => {
    const sample = entrySamples['*'] ?? entrySamples[key] ?? initialEntries[key];
    if (sample !== undefined) return hasSameType(sample, entry);
    // Without a sample, every type is valid. But a dictionary must not contain `null`.
    return !isDictionary || entry != null;
  };

  const validEntries: [string, unknown][] = [];
  for (const [key, entry] of Object.entries(fieldValue)) {
    const validEntry = isValid(key, entry) ? entry : initialEntries[key];
    if (validEntry !== undefined) validEntries.push([key, removeNullItems(validEntry)]);
  }
  return Object.fromEntries(validEntries);
}

function hasSameType(example: unknown, value: unknown): boolean {
  const isValueMissing = value === null || value === undefined;
  if (isValueMissing) return example === null;
  const canHaveAnyType = example === null || example === undefined;
  if (canHaveAnyType) return true;
  return typeof value === typeof example && Array.isArray(value) === Array.isArray(example);
}

function parseJSON(json = ''): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
