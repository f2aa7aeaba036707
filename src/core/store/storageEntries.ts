import { getEntriesOrGetters } from './lazyEntries';
import type { RootState } from './rootReducer';
import type { SavedSlice } from './slices';

const conversationPrefix = 'Chat/';

/**
 * Returns the values to save for a slice, by storage key. Messages that were loaded from the phone are returned as a
 * function, which parses them.
 */
export function getStorageEntries(sliceName: SavedSlice, state: RootState): Map<string, unknown> {
  // Save only the progress. The app fetches the rest again.
  if (sliceName === 'HealthUpdate') return new Map([[sliceName, { progress: state.HealthUpdate.progress }]]);
  if (sliceName !== 'Chat') return new Map([[sliceName, state[sliceName]]]);

  // Save each conversation under its own storage key. Otherwise, each new message would save thousands of messages
  // again.
  const { chatItems, ...otherFields } = state.Chat;
  const storageEntries = new Map<string, unknown>([[sliceName, otherFields]]);
  // `Object.entries` would parse the messages of all conversations.
  for (const [conversationId, messagesOrGetter] of getEntriesOrGetters(chatItems)) {
    storageEntries.set(conversationPrefix + conversationId, messagesOrGetter);
  }
  return storageEntries;
}

/** Returns `undefined` for the key of a slice. */
export function getConversationId(storageKey: string): string | undefined {
  if (!storageKey.startsWith(conversationPrefix)) return undefined;
  return storageKey.slice(conversationPrefix.length);
}
