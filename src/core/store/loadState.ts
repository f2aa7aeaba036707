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
 * Some fields of a slice hold an object with many entries, such as one per patient. This type contains an example for
 * each entry: `[]` if the entry has to be a list, `{}` if it has to be an object. The key '*' applies to all entries.
 */
type EntryExamples = Record<string, object>;

const allLists: EntryExamples = { '*': [] };
const allObjects: EntryExamples = { '*': {} };

/** Examples for the entries of fields that are still empty in the initial state. */
const entryExamplesBySlice: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], EntryExamples>> } = {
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
      entryExamples: entryExamplesBySlice[sliceName],
      onInvalidField: () => reportFailure(sliceName, createUnreadableError()),
    });
    const mergedSlice = { ...initialState[sliceName], ...savedState[sliceName] };
    try {
      const reducer = savedSliceReducers[sliceName] as (slice: unknown, action: Action) => unknown;
      // The loop hasn't checked the later slices yet. So a reducer must only read its own slice of `savedState`.
      const restoredSlice = reducer(mergedSlice, restore(savedState));
      const isUnchanged = restoredSlice === mergedSlice;
      const targetSlices = isUnchanged ? unchangedSlices : changedSlices;
      Object.assign(targetSlices, { [sliceName]: restoredSlice });
    } catch (failure) {
      reportFailure(sliceName, failure);
    }
  }
  // `removeInvalidFields` would parse all messages, which takes long, so add the messages after the loop. `Chat` is
  // never in `changedSlices`, because its reducer doesn't handle `restore`.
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
  entryExamples?: Partial<Record<string, EntryExamples>>;
  onInvalidField: () => void;
};

/**
 * Removes fields whose type differs from the slice's initial state. Older versions of the app may have saved such
 * fields.
 */
function removeInvalidFields(savedSlice: object, { initialSlice, entryExamples = {}, onInvalidField }: FieldChecks) {
  const initialFields = new Map(Object.entries(initialSlice));
  const savedFields = Object.entries(savedSlice);
  const validFields = savedFields.filter(([name, value]) => hasSameType(initialFields.get(name), value));
  if (validFields.length < savedFields.length) onInvalidField();
  const repairedFields = validFields.map(([name, value]) => [
    name,
    replaceInvalidEntries(value, initialFields.get(name), entryExamples[name]),
  ]);
  return Object.fromEntries(repairedFields);
}

const isEmptyObject = (value: unknown) => value != null && Object.keys(value).length === 0;

const isNotNull = (value: unknown) => value !== null;

const removeNullItems = (value: unknown) => (Array.isArray(value) ? value.filter(isNotNull) : value);

/**
 * If a field holds an object, replaces each invalid entry with the entry that has the same key in the initial state. If
 * there is none, removes the invalid entry. An invalid entry could crash a screen.
 */
function replaceInvalidEntries(fieldValue: unknown, initialValue: unknown, entryExamples: EntryExamples = {}): unknown {
  if (!isRecord(fieldValue)) return removeNullItems(fieldValue);

  const initialEntries: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  // An object that is empty in the initial state is a dictionary, which later gets an entry for each id.
  const isDictionary = isEmptyObject(initialValue);
  const isValid = (key: string, entry: unknown) => {
    const givenExample = entryExamples['*'] ?? entryExamples[key];
    const example = givenExample ?? initialEntries[key];
    if (example !== undefined) return hasSameType(example, entry);
    // Without an example, every entry is valid, except for `null` in a dictionary.
    const isNullInDictionary = isDictionary && entry == null;
    return !isNullInDictionary;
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
