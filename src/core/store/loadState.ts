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
 * The types that the saved entries of an object must have, by key: `[]` stands for any list, and `{}` for any object.
 * The key '*' applies to all entries.
 */
type EntryTypes = Record<string, object>;

const allLists: EntryTypes = { '*': [] };
const allObjects: EntryTypes = { '*': {} };

/** The entry types of fields that are empty in the initial state, which doesn't show the types of their entries. */
const entryTypesBySlice: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], EntryTypes>> } = {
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
 * Loads the saved state at the start of the app. Some reducers change their slice at this time, for example after an
 * app update. `unchangedSlices` contains all other loaded slices, which don't have to be saved again.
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
      entryTypes: entryTypesBySlice[sliceName],
      onInvalidField: () => reportFailure(sliceName, createUnreadableError()),
    });
    const mergedSlice = { ...initialState[sliceName], ...savedState[sliceName] };
    try {
      const reducer = savedSliceReducers[sliceName] as (slice: unknown, action: Action) => unknown;
      // `savedState` also contains slices that haven't been checked yet, but each reducer only reads its own slice.
      const restoredSlice = reducer(mergedSlice, restore(savedState));
      // Only a few reducers handle `restore`. The others return the same object.
      const isUnchanged = restoredSlice === mergedSlice;
      const targetSlices = isUnchanged ? unchangedSlices : changedSlices;
      Object.assign(targetSlices, { [sliceName]: restoredSlice });
    } catch (failure) {
      reportFailure(sliceName, failure);
    }
  }
  // Add the messages only now, because `removeInvalidFields` would read and parse all of them. A saved `Chat` slice is
  // always in `unchangedSlices`, because its reducer doesn't change it at the start of the app.
  if (unchangedSlices.Chat) unchangedSlices.Chat = { ...unchangedSlices.Chat, chatItems };
  return { state: { ...initialState, ...changedSlices, ...unchangedSlices }, unchangedSlices };
}

/** Reads the saved slices by name, and the messages of each conversation. Skips and reports unreadable values. */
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
  // `loadState` only adds the messages to a saved `Chat` slice. If that is missing or unreadable, use an empty one.
  const hasConversations = Object.keys(chatItems).length > 0;
  if (hasConversations) savedState.Chat ??= {};
  return { savedState, chatItems };
}

/** Parses the messages of a conversation. Returns `undefined` if they are unreadable. */
function parseMessages(json: string | undefined, reportFailure: StorageFailureListener) {
  const messages = parseJSON(json);
  if (Array.isArray(messages)) return messages.filter(isNotNull);
  // If a reducer reads these messages, wait until it has finished: reporting needs the store.
  setTimeout(() => reportFailure('Chat', createUnreadableError()));
  return undefined;
}

/**
 * Replaces the error of the JSON parser. The parser's message quotes the saved data, which crash reports must not
 * contain.
 */
const createUnreadableError = () => new Error('A saved record cannot be read.');

type FieldChecks = {
  initialSlice: object;
  entryTypes?: Partial<Record<string, EntryTypes>>;
  onInvalidField: () => void;
};

/**
 * Removes fields whose type differs from the slice's initial state. Older versions of the app may have saved such
 * fields.
 */
function removeInvalidFields(savedSlice: object, { initialSlice, entryTypes = {}, onInvalidField }: FieldChecks) {
  const initialFields = new Map(Object.entries(initialSlice));
  const savedFields = Object.entries(savedSlice);
  const validFields = savedFields.filter(([name, value]) => hasSameType(initialFields.get(name), value));
  if (validFields.length < savedFields.length) onInvalidField();
  const repairedFields = validFields.map(([name, value]) => [
    name,
    removeInvalidEntries(value, initialFields.get(name), entryTypes[name]),
  ]);
  return Object.fromEntries(repairedFields);
}

const isEmptyObject = (value: unknown) => value != null && Object.keys(value).length === 0;

const isNotNull = (value: unknown) => value !== null;

/** Removes `null` from a list. Returns other values unchanged. */
const removeNullItems = (value: unknown) => (Array.isArray(value) ? value.filter(isNotNull) : value);

/**
 * Removes `null` and values of a wrong type from a list or an object, because they would make a screen crash. Replaces
 * an invalid entry with its value in the initial state, if any.
 */
function removeInvalidEntries(fieldValue: unknown, initialValue: unknown, entryTypes: EntryTypes = {}): unknown {
  if (!isRecord(fieldValue)) return removeNullItems(fieldValue);

  const initialEntries: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  // An object that is empty in the initial state is a dictionary, which later gets an entry for each id.
  const isDictionary = isEmptyObject(initialValue);
  const isValid = (key: string, entry: unknown) => {
    const expectedType = entryTypes['*'] ?? entryTypes[key] ?? initialEntries[key];
    if (expectedType !== undefined) return hasSameType(expectedType, entry);
    // The type is unknown, so only check for `null`, which a dictionary can't contain.
    const isNullInDictionary = isDictionary && entry === null;
    return !isNullInDictionary;
  };

  const validEntries: [string, unknown][] = [];
  for (const [key, entry] of Object.entries(fieldValue)) {
    const validEntry = isValid(key, entry) ? entry : initialEntries[key];
    if (validEntry !== undefined) validEntries.push([key, removeNullItems(validEntry)]);
  }
  return Object.fromEntries(validEntries);
}

/** Whether the value has the same type as the example, such as the value in the initial state. */
function hasSameType(example: unknown, value: unknown): boolean {
  // In the initial state, `null` means that the value can have any type, and can also be missing.
  if (example === null) return true;
  if (value == null) return false;
  // A field that isn't in the initial state can have any type.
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
