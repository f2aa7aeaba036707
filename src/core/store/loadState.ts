import { isRecord } from '@/core/values';
import type { KeyValueStore } from '@/platform/storage.types';

import type { Action } from './createReducer';
import { createLazyProperty } from './lazyEntries';
import { restore } from './restore';
import { type RootState, rootReducer } from './rootReducer';
import { type SavedSlice, savedSliceNames, savedSlices } from './slices';
import { getChannel } from './storageEntries';

/** Called when a slice can't be loaded or saved. */
export type StorageFailureListener = (sliceName: string, failure: unknown) => void;

/** Example values for the entries of an object. The key '*' stands for all keys. */
type EntryExamples = Record<string, object>;

const listEntries: EntryExamples = { '*': [] };
const objectEntries: EntryExamples = { '*': {} };

/**
 * The types of the entries in fields whose initial value doesn't show these types, such as an empty object that will
 * contain lists.
 */
const entryExamples: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], EntryExamples>> } = {
  BabyBook: {
    growthData: listEntries,
    patientGrowthData: listEntries,
    pastConsultationsPQEList: listEntries,
  },
  Delivery: { allOrders: { data: [] } },
  DoctorPatientsList: {
    data: objectEntries,
    patients: objectEntries,
    doctors: objectEntries,
    allBills: { data: [] },
  },
  EventsList: {
    future: listEntries,
    pending: listEntries,
    denied: listEntries,
    unlisted: listEntries,
    moveRequests: listEntries,
    blockedDays: listEntries,
  },
  HMODirect: { memberships: listEntries },
  Partner: { partnersBranches: listEntries },
  Pharmacy: { tempPrescriptionItems: listEntries, coupons: listEntries, breakdown: listEntries },
};

/**
 * Loads the state at the start of the app. Also returns `unchangedSlices`: the slices that are identical in the storage
 * and don't have to be saved again.
 */
export function loadState(storage: KeyValueStore, reportFailure: StorageFailureListener) {
  const initialState = rootReducer(undefined, { type: 'store/START' });
  const { savedState, chatItems } = readStorage(storage, reportFailure);
  const changedSlices: Partial<RootState> = {};
  const unchangedSlices: Partial<RootState> = {};

  for (const sliceName of savedSliceNames) {
    if (!savedState[sliceName]) continue;
    savedState[sliceName] = removeInvalidFields(savedState[sliceName], {
      initialSlice: initialState[sliceName],
      examples: entryExamples[sliceName],
      onInvalidField: () => reportFailure(sliceName, createUnreadableError()),
    });
    const mergedSlice = { ...initialState[sliceName], ...savedState[sliceName] };
    try {
      const reducer = savedSlices[sliceName] as (slice: unknown, action: Action) => unknown;
      const restoredSlice = reducer(mergedSlice, restore(savedState));
      const isUnchanged = restoredSlice === mergedSlice;
      Object.assign(isUnchanged ? unchangedSlices : changedSlices, { [sliceName]: restoredSlice });
    } catch (failure) {
      reportFailure(sliceName, failure);
    }
  }
  // Add the messages only now. The checks above would parse all conversations.
  if (unchangedSlices.Chat) unchangedSlices.Chat = { ...unchangedSlices.Chat, chatItems };
  return { state: { ...initialState, ...changedSlices, ...unchangedSlices }, unchangedSlices };
}

/** Reads the saved slices by name, and the messages of each conversation. Skips and reports unreadable values. */
function readStorage(storage: KeyValueStore, reportFailure: StorageFailureListener) {
  const savedState: Record<string, object> = {};
  const chatItems: RootState['Chat']['chatItems'] = {};
  for (const key of storage.keys()) {
    const json = storage.get(key);
    const channel = getChannel(key);
    if (channel === undefined) {
      const slice = parseJSON(json);
      if (isRecord(slice)) savedState[key] = slice;
      else reportFailure(key, createUnreadableError());
      continue;
    }

    savedState.Chat ??= {};
    const parseMessages = () => {
      const messages = parseJSON(json);
      if (Array.isArray(messages)) return messages.filter(isNotNull);
      // A reducer may be reading the messages. Reporting needs the store, which isn't available inside a reducer.
      setTimeout(() => reportFailure('Chat', createUnreadableError()));
      return undefined;
    };
    // Parsing thousands of messages would delay the start, so each conversation is parsed when it is first read.
    Object.defineProperty(chatItems, channel, createLazyProperty(parseMessages));
  }
  return { savedState, chatItems };
}

/**
 * Replaces the error of the JSON parser. The parser's message quotes the saved data, which crash reports must not
 * contain.
 */
const createUnreadableError = () => new Error('A saved record cannot be read.');

type FieldChecks = {
  initialSlice: object;
  examples?: Partial<Record<string, EntryExamples>>;
  onInvalidField: () => void;
};

/**
 * Removes fields whose type differs from the slice's initial state. Older versions of the app may have saved such
 * fields.
 */
function removeInvalidFields(savedSlice: object, { initialSlice, examples = {}, onInvalidField }: FieldChecks) {
  const initialFields = new Map(Object.entries(initialSlice));
  const savedFields = Object.entries(savedSlice);
  const validFields = savedFields.filter(([name, value]) => hasSameType(initialFields.get(name), value));
  if (validFields.length < savedFields.length) onInvalidField();
  const repairedFields = validFields.map(([name, value]) => [
    name,
    removeInvalidEntries(value, initialFields.get(name), examples[name]),
  ]);
  return Object.fromEntries(repairedFields);
}

const isEmptyObject = (value: unknown) => value != null && Object.keys(value).length === 0;

const isNotNull = (value: unknown) => value !== null;

/**
 * Removes `null` and values of a wrong type from a list or an object, because they would make a screen crash. If the
 * initial state has a value for such an entry, that value replaces it.
 */
function removeInvalidEntries(fieldValue: unknown, initialValue: unknown, examples: EntryExamples = {}): unknown {
  if (Array.isArray(fieldValue)) return fieldValue.filter(isNotNull);
  if (!isRecord(fieldValue)) return fieldValue;

  // An object that is empty in the initial state has ids as its keys. Each of its entries needs a value.
  const isDictionary = isEmptyObject(initialValue);
  const initialEntries: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  const validEntries: [string, unknown][] = [];
  for (const [key, entry] of Object.entries(fieldValue)) {
    const example = examples['*'] ?? examples[key] ?? initialEntries[key];
    const canHaveAnyValue = example === undefined && !isDictionary;
    const isValid = canHaveAnyValue || hasSameType(example, entry);
    const validEntry = isValid ? entry : initialEntries[key];
    if (validEntry === undefined) continue;
    validEntries.push([key, Array.isArray(validEntry) ? validEntry.filter(isNotNull) : validEntry]);
  }
  return Object.fromEntries(validEntries);
}

/** Whether the value has the example's type. An unknown example allows everything except `null`. */
function hasSameType(example: unknown, value: unknown): boolean {
  // A field that is `null` at first can later have any type.
  if (example === null) return true;
  if (value == null) return false;
  if (example === undefined) return true;
  return typeof value === typeof example && Array.isArray(value) === Array.isArray(example);
}

function parseJSON(json = ''): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
