import { getEntriesOrGetters } from './lazyEntries';
import type { RootState } from './rootReducer';
import type { SavedSlice } from './slices';

const conversationPrefix = 'Chat/';

/**
 * Returns the values to save for a slice, by storage key. The value of a conversation is the list of its messages. If
 * the conversation was loaded from the phone, the value is a getter function, which parses the messages when called.
 */
export function getStorageEntries(sliceName: SavedSlice, state: RootState): Map<string, unknown> {
  // Save only the progress. The app fetches the rest again.
  if (sliceName === 'HealthUpdate') return new Map([[sliceName, { progress: state.HealthUpdate.progress }]]);
  if (sliceName !== 'Chat') return new Map([[sliceName, state[sliceName]]]);

  // Save each conversation under its own storage key. Otherwise, each new message would save thousands of messages
  // again.
  const { chatItems, ...otherFields } = state.Chat;
  const storageEntries = new Map<string, unknown>([[sliceName, otherFields]]);
  // Don't use `Object.entries`: it would call all getters, and parsing all conversations would take too long.
  for (const [conversationId, messagesOrGetter] of getEntriesOrGetters(chatItems)) {
    storageEntries.set(conversationPrefix + conversationId, messagesOrGetter);
  }
  return storageEntries;
}

/** A storage key belongs to a conversation or to a slice. Returns `undefined` if it belongs to a slice. */
export function getConversationId(storageKey: string): string | undefined {
  if (!storageKey.startsWith(conversationPrefix)) return undefined;
  return storageKey.slice(conversationPrefix.length);
}
