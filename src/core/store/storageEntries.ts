import { getEntriesOrGetters } from './lazyEntries';
import type { RootState } from './rootReducer';
import type { SavedSlice } from './slices';

const conversationPrefix = 'Chat/';

/**
 * Returns the values to save for a slice, by storage key. For a conversation that was loaded from the phone, the value
 * is a function that returns the messages, so that they don't have to be parsed here.
 */
export function getStorageEntries(sliceName: SavedSlice, state: RootState): Map<string, unknown> {
  // The app fetches the answers of a health update again, so only the patient's progress is saved.
  if (sliceName === 'HealthUpdate') return new Map([[sliceName, { progress: state.HealthUpdate.progress }]]);
  if (sliceName !== 'Chat') return new Map([[sliceName, state[sliceName]]]);

  // Save each conversation under its own storage key. Otherwise, each new message would save thousands of messages
  // again.
  const { chatItems, ...otherFields } = state.Chat;
  const storageEntries = new Map<string, unknown>([[sliceName, otherFields]]);
  // Reading the messages of all conversations would parse them, so use the functions that parse them later.
  for (const [conversationId, messagesOrGetter] of getEntriesOrGetters(chatItems)) {
    storageEntries.set(conversationPrefix + conversationId, messagesOrGetter);
  }
  return storageEntries;
}

/**
 * Returns the id of the conversation that is saved under the storage key. Returns `undefined` for the key of a slice.
 */
export function getConversationId(storageKey: string): string | undefined {
  if (!storageKey.startsWith(conversationPrefix)) return undefined;
  return storageKey.slice(conversationPrefix.length);
}
