import { unreadEntries } from './lazyEntries';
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
  const conversations = unreadEntries(chatItems).map(([channel, items]) => [conversation + channel, items] as const);
  return new Map<string, unknown>([[name, others], ...conversations]);
}

/** The channel, where the key is that of a conversation. */
export const channelIn = (key: string) => (key.startsWith(conversation) ? key.slice(conversation.length) : undefined);
