import type { RootState } from './rootReducer';
import type { SavedSlice } from './slices';

const conversation = 'Chat/';

/** What is written for a slice, by the key of each text. */
export function toRecords(name: SavedSlice, state: RootState): Map<string, unknown> {
  // The answers of a health update are fetched anew; only how far the patient came is kept.
  if (name === 'HealthUpdate') return new Map([[name, { progress: state.HealthUpdate.progress }]]);
  if (name !== 'Chat') return new Map([[name, state[name]]]);

  // Thousands of messages would take too long to write whenever one comes in, so each conversation stands apart.
  const { chatItems, ...others } = state.Chat;
  const conversations = Object.entries(chatItems).map(([channel, items]) => [conversation + channel, items] as const);
  return new Map<string, unknown>([[name, others], ...conversations]);
}

/** The saved slices as they were, from texts by their keys. */
export function fromRecords(records: Map<string, unknown>): Partial<Record<SavedSlice, object>> {
  const slices: Record<string, unknown> = {};
  const chatItems: Record<string, unknown> = {};
  for (const [key, value] of records) {
    if (key.startsWith(conversation)) chatItems[key.slice(conversation.length)] = value;
    else slices[key] = value;
  }
  if (Object.keys(chatItems).length) slices.Chat = { ...(slices.Chat as object | undefined), chatItems };
  return slices;
}

export const sliceOf = (key: string) => key.split('/', 1)[0] as string;

/** Whether this can have been written under the key: a list of messages, or else the fields of a slice. */
export const isRecord = (key: string, value: unknown) =>
  typeof value === 'object' && value !== null && Array.isArray(value) === key.startsWith(conversation);
