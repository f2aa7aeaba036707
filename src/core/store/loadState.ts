import { isRecord } from '@/core/values';
import type { KeyValueStore } from '@/platform/storage.types';

import type { Action } from './createReducer';
import { createLazyProperty } from './lazyEntries';
import { restore } from './restore';
import { type RootState, rootReducer } from './rootReducer';
import { type SavedSlice, savedSliceNames, savedSliceReducers } from './slices';
import { getChannel } from './storageEntries';

/** Called when a slice can't be loaded or saved. */
export type StorageFailureListener = (sliceName: string, failure: unknown) => void;

/**
 * The expected types of an object's entries, by key. `[]` means that the entry has to be a list, and `{}` that it has
 * to be an object. The key '*' applies to all entries.
 */
type EntryTypes = Record<string, object>;

const allLists: EntryTypes = { '*': [] };
const allObjects: EntryTypes = { '*': {} };

/**
 * The expected types of the entries in these fields. The initial state can't be used to check their types, because
 * these fields are empty objects there.
 */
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
 * Loads the state at the start of the app. Also returns `unchangedSlices`: the loaded slices that their reducers
 * haven't changed, so they don't have to be saved again.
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
      // `savedState` still contains slices that haven't been checked, but each reducer only reads its own slice.
      const restoredSlice = reducer(mergedSlice, restore(savedState));
      // Most reducers ignore `restore` and return the same object.
      const isUnchanged = restoredSlice === mergedSlice;
      const targetSlices = isUnchanged ? unchangedSlices : changedSlices;
      Object.assign(targetSlices, { [sliceName]: restoredSlice });
    } catch (failure) {
      reportFailure(sliceName, failure);
    }
  }
  // Add the messages only now, because the checks above would parse all conversations. If there is a saved `Chat`
  // slice, it is in `unchangedSlices`, because its reducer doesn't change it at the start of the app.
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
    const isConversation = channel !== undefined;
    if (isConversation) {
      // Parsing thousands of messages would delay the start, so each conversation is parsed when it is first read.
      const messagesProperty = createLazyProperty(() => parseMessages(json, reportFailure));
      Object.defineProperty(chatItems, channel, messagesProperty);
      continue;
    }
    const slice = parseJSON(json);
    if (isRecord(slice)) savedState[key] = slice;
    else reportFailure(key, createUnreadableError());
  }
  // `loadState` only restores slices that are in `savedState`. Without an empty `Chat` slice, the messages would be
  // lost if the rest of the slice is missing or unreadable.
  const hasConversations = Object.keys(chatItems).length > 0;
  if (hasConversations) savedState.Chat ??= {};
  return { savedState, chatItems };
}

/** Parses the messages of a conversation. Returns `undefined` if they are unreadable. */
function parseMessages(json: string | undefined, reportFailure: StorageFailureListener) {
  const messages = parseJSON(json);
  if (Array.isArray(messages)) return messages.filter(isNotNull);
  // A reducer may be reading the messages. Reporting needs the store, which isn't available inside a reducer.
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

/**
 * Removes `null` and values of a wrong type from a list or an object, because they would make a screen crash. If the
 * initial state has a value for such an entry, that value replaces it.
 */
function removeInvalidEntries(fieldValue: unknown, initialValue: unknown, entryTypes: EntryTypes = {}): unknown {
  if (Array.isArray(fieldValue)) return fieldValue.filter(isNotNull);
  if (!isRecord(fieldValue)) return fieldValue;

  // An object that is empty at first is a dictionary: it later gets an entry for each id. No entry may be `null`.
  const isDictionary = isEmptyObject(initialValue);
  const initialEntries: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  const validEntries: [string, unknown][] = [];
  for (const [key, entry] of Object.entries(fieldValue)) {
    const typeExample = entryTypes['*'] ?? entryTypes[key] ?? initialEntries[key];
    const hasKnownType = typeExample !== undefined;
    const isNullInDictionary = isDictionary && entry === null;
    const isValid = hasKnownType ? hasSameType(typeExample, entry) : !isNullInDictionary;
    const validEntry = isValid ? entry : initialEntries[key];
    if (validEntry === undefined) continue;
    const cleanEntry = Array.isArray(validEntry) ? validEntry.filter(isNotNull) : validEntry;
    validEntries.push([key, cleanEntry]);
  }
  return Object.fromEntries(validEntries);
}

/** Whether the value has the same type as the example. Without an example, any value except `null` is valid. */
function hasSameType(typeExample: unknown, value: unknown): boolean {
  // The initial state has `null` where a value of any type can follow.
  if (typeExample === null) return true;
  if (value == null) return false;
  if (typeExample === undefined) return true;
  return typeof value === typeof typeExample && Array.isArray(value) === Array.isArray(typeExample);
}

function parseJSON(json = ''): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
