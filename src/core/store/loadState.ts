import { isRecord } from '@/core/values';
import type { KeyValueStore } from '@/platform/storage.types';

import type { Action } from './createReducer';
import { lazyEntry } from './lazyEntries';
import { channelIn } from './records';
import { restore } from './restore';
import { type RootState, rootReducer } from './rootReducer';
import { type SavedSlice, savedSliceNames, savedSlices } from './slices';

export type SavingFailure = (slice: string, failure: unknown) => void;

const lists = { '*': [] };
const records = { '*': {} };

/** Of what kind a part's entries are, where the slice's first value doesn't show it: '*' is each entry of a table. */
const kindsWithin: { [Name in SavedSlice]?: Partial<Record<keyof RootState[Name], Record<string, object>>> } = {
  BabyBook: { growthData: lists, patientGrowthData: lists, pastConsultationsPQEList: lists },
  Delivery: { allOrders: { data: [] } },
  DoctorPatientsList: { data: records, patients: records, doctors: records, allBills: { data: [] } },
  EventsList: {
    future: lists,
    pending: lists,
    denied: lists,
    unlisted: lists,
    moveRequests: lists,
    blockedDays: lists,
  },
  HMODirect: { memberships: lists },
  Partner: { partnersBranches: lists },
  Pharmacy: { tempPrescriptionItems: lists, coupons: lists, breakdown: lists },
};

/** The state of a new start, and those of its slices that stand in the storage just so. */
export function loadState(storage: KeyValueStore, report: SavingFailure) {
  const state = rootReducer(undefined, { type: 'store/START' });
  const { saved, chatItems } = readRecords(storage, report);
  const asWritten: Partial<RootState> = {};

  for (const name of savedSliceNames) {
    if (!saved[name]) continue;
    saved[name] = fieldsOfToday(saved[name], state[name], kindsWithin[name], () => report(name, unreadable()));
    const laidOver = { ...state[name], ...saved[name] };
    try {
      const reducer = savedSlices[name] as (state: unknown, action: Action) => unknown;
      const restored = reducer(laidOver, restore(saved));
      Object.assign(restored === laidOver ? asWritten : state, { [name]: restored });
    } catch (failure) {
      report(name, failure);
    }
  }
  if (asWritten.Chat) asWritten.Chat = { ...asWritten.Chat, chatItems };
  return { state: { ...state, ...asWritten }, asWritten };
}

/** A record that can't be read costs its slice, or its conversation, and no other. */
function readRecords(storage: KeyValueStore, report: SavingFailure) {
  const saved: Record<string, object> = {};
  const chatItems: RootState['Chat']['chatItems'] = {};
  for (const key of storage.keys()) {
    const text = storage.get(key);
    const channel = channelIn(key);
    if (channel === undefined) {
      const value = parse(text);
      if (isRecord(value)) saved[key] = value;
      else report(key, unreadable());
      continue;
    }
    saved.Chat ??= {};
    // There may be thousands of messages, so each conversation is parsed when somebody first reads it.
    const read = () => {
      const items = parse(text);
      // Later, since a reducer may be reading.
      if (!Array.isArray(items)) setTimeout(() => report('Chat', unreadable()));
      return Array.isArray(items) ? items.filter(isThere) : undefined;
    };
    Object.defineProperty(chatItems, channel, lazyEntry(read));
  }
  return { saved, chatItems };
}

/** The parser's own failure would quote what was saved. */
const unreadable = () => new Error('A saved record cannot be read.');

/** The fields of the kinds that the slice has now: an earlier version of the app may have kept others by their names. */
function fieldsOfToday(
  record: object,
  slice: object,
  kinds: Partial<Record<string, Record<string, object>>> = {},
  reportLoss: () => void,
) {
  const known = new Map(Object.entries(slice));
  const fields = Object.entries(record);
  const fitting = fields.filter(([name, value]) => isLike(known.get(name), value));
  if (fitting.length < fields.length) reportLoss();
  return Object.fromEntries(fitting.map(([name, value]) => [name, withoutDamage(value, known.get(name), kinds[name])]));
}

const isEmpty = (initial: unknown) => initial != null && Object.keys(initial).length === 0;

const isThere = (entry: unknown) => entry !== null;

/**
 * Lists of records and tables of them hold no null, and none of these turns into something else; drawing one that was
 * saved so would fail.
 */
function withoutDamage(value: unknown, initial: unknown, kinds: Record<string, object> = {}): unknown {
  if (Array.isArray(value)) return value.filter(isThere);
  if (!isRecord(value)) return value;
  const isTable = isEmpty(initial);
  const parts: Record<string, unknown> = isRecord(initial) ? initial : {};
  const isSound = (key: string, entry: unknown) => {
    const kind = kinds['*'] ?? kinds[key] ?? parts[key];
    return (kind === undefined && !isTable) || isLike(kind, entry);
  };
  const sound = Object.entries(value).map(([key, entry]) => [key, isSound(key, entry) ? entry : parts[key]] as const);
  const kept = sound.filter(([, entry]) => entry !== undefined);
  return Object.fromEntries(kept.map(([key, entry]) => [key, Array.isArray(entry) ? entry.filter(isThere) : entry]));
}

const isLike = (known: unknown, value: unknown) =>
  known === null ||
  (value != null &&
    (known === undefined || (typeof value === typeof known && Array.isArray(value) === Array.isArray(known))));

function parse(text = ''): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
