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
 * The expected types of a field's items, by key: `[]` stands for a list, and `{}` for an object. The key '*' applies to
 * all items.
 */
type ItemExamples = Record<string, object>;

const allLists: ItemExamples = { '*': [] };
const allObjects: ItemExamples = { '*': {} };

/** These fields are empty in the initial state, so their items need examples. */
const itemExamplesBySlice: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], ItemExamples>> } = {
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
 * app update. `unchangedSlices` don't have to be saved again.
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
      itemExamples: itemExamplesBySlice[sliceName],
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
  // Add the messages only now, because `removeInvalidFields` would parse all of them. The `Chat` reducer doesn't handle
  // `restore`, so a saved `Chat` slice is always unchanged.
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

/** The message of the JSON parser's error quotes the saved data, which crash reports must not contain. */
const createUnreadableError = () => new Error('A saved record cannot be read.');

type FieldChecks = {
  initialSlice: object;
  itemExamples?: Partial<Record<string, ItemExamples>>;
  onInvalidField: () => void;
};

/**
 * Removes fields whose type differs from the slice's initial state. Older versions of the app may have saved such
 * fields.
 */
function removeInvalidFields(savedSlice: object, { initialSlice, itemExamples = {}, onInvalidField }: FieldChecks) {
  const initialFields = new Map(Object.entries(initialSlice));
  const savedFields = Object.entries(savedSlice);
  const validFields = savedFields.filter(([name, value]) => hasSameType(initialFields.get(name), value));
  if (validFields.length < savedFields.length) onInvalidField();
  const repairedFields = validFields.map(([name, value]) => [
    name,
    removeInvalidItems(value, initialFields.get(name), itemExamples[name]),
  ]);
  return Object.fromEntries(repairedFields);
}

const isEmptyObject = (value: unknown) => value != null && Object.keys(value).length === 0;

const isNotNull = (value: unknown) => value !== null;

const removeNullItems = (value: unknown) => (Array.isArray(value) ? value.filter(isNotNull) : value);

/** Invalid items would make a screen crash, so they are removed or get their value from the initial state. */
function removeInvalidItems(fieldValue: unknown, initialValue: unknown, itemExamples: ItemExamples = {}): unknown {
  if (!isRecord(fieldValue)) return removeNullItems(fieldValue);

  const initialItems: Record<string, unknown> = isRecord(initialValue) ? initialValue : {};
  // An object that is empty in the initial state is a dictionary, which later gets an item for each id.
  const isDictionary = isEmptyObject(initialValue);
  const isValid = (key: string, item: unknown) => {
    const example = itemExamples['*'] ?? itemExamples[key] ?? initialItems[key];
    const isOptionalField = example === undefined && !isDictionary;
    return isOptionalField || hasSameType(example, item);
  };

  const validItems: [string, unknown][] = [];
  for (const [key, item] of Object.entries(fieldValue)) {
    const validItem = isValid(key, item) ? item : initialItems[key];
    if (validItem !== undefined) validItems.push([key, removeNullItems(validItem)]);
  }
  return Object.fromEntries(validItems);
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
