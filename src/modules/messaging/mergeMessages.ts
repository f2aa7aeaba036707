import { withStructuralSharing } from '@/core/store/withStructuralSharing';

import {
  type ChatItem,
  createCopyCheck,
  getMessageKeys,
  getMessageTime,
  getMessageType,
  getTypedText,
  isFromPatient,
  refIdExtractor,
} from './chatItem';

// All message lists in this file start with the newest message.

/**
 * Adds the fields of a message to its stored copy. Unchanged parts stay the same objects, so that the message's bubble
 * only renders again if something has changed.
 */
function updateCopy(storedCopy: ChatItem, message: ChatItem): ChatItem {
  const updatedMessage = { ...storedCopy, ...message };
  // `withStructuralSharing` expects a reducer, so pass one that ignores the state and the action.
  const reuseUnchangedParts = withStructuralSharing<ChatItem, { type: '' }>(() => updatedMessage);
  return reuseUnchangedParts(storedCopy, { type: '' });
}

/** Merges a message with its stored copy, or adds it as the newest message. */
export function mergeMessage(storedMessages: ChatItem[], message: ChatItem): ChatItem[] {
  // A file can have two stored copies: the phone's copy, and a copy that was fetched before the upload ended.
  const copies = storedMessages.filter(createCopyCheck(message));
  const [newestCopy] = copies;
  if (!newestCopy) return [message, ...storedMessages];

  const mergedMessage = [...copies, message].reduce(updateCopy);
  const copyIndex = storedMessages.indexOf(newestCopy);
  const newerMessages = storedMessages.slice(0, copyIndex);
  const olderMessages = storedMessages.slice(copyIndex).filter((storedMessage) => !copies.includes(storedMessage));
  const hasJustBeenSent = newestCopy.sent === false && mergedMessage.sent;
  if (!hasJustBeenSent) return [...newerMessages, mergedMessage, ...olderMessages];
  // The back end has received this message last, so it becomes the newest sent message.
  return [...insertAsNewestSent(newerMessages, mergedMessage), ...olderMessages];
}

/** Inserts the message after the unsent messages at the start of the list. */
function insertAsNewestSent(messages: ChatItem[], message: ChatItem): ChatItem[] {
  const newestSentIndex = messages.findIndex(({ sent }) => sent !== false);
  if (newestSentIndex < 0) return [...messages, message];
  return [...messages.slice(0, newestSentIndex), message, ...messages.slice(newestSentIndex)];
}

/**
 * Finds the unsent messages with the same content as a fetched message. A message that is newer than the fetched
 * message can't be its copy.
 */
function findPossibleCopies(unsentMessages: ChatItem[], message: ChatItem): ChatItem[] {
  const arrivalTime = getMessageTime(message);
  const possibleCopies = unsentMessages.filter(
    (unsentMessage) =>
      getMessageType(unsentMessage) === getMessageType(message) &&
      getTypedText(unsentMessage) === getTypedText(message) &&
      getMessageTime(unsentMessage) <= arrivalTime,
  );
  if (!message.filename) return possibleCopies;
  const copiesWithSameName = possibleCopies.filter(
    ({ filename, name }) => filename === message.filename || name === message.filename,
  );
  // The back end may have renamed the file. So if no file has the same name, ignore the names.
  return copiesWithSameName.length ? copiesWithSameName : possibleCopies;
}

/**
 * Finds the phone's copy of a fetched message. The phone still has such a copy if the message has arrived, but the
 * response was lost.
 *
 * Normally, both copies have the same `clientRefId`. But not all chats return this id, and chats with a clinic never
 * return it for files. Without the id, the phone's copy can only be found by text, file name and time.
 */
function findUnsentCopy(unsentMessages: ChatItem[], message: ChatItem): ChatItem | undefined {
  // `mergeCopies` has already searched for a copy with the same `refId`.
  const hasRefId = Boolean(refIdExtractor(message));
  if (!isFromPatient(message) || hasRefId) return;

  const possibleCopies = findPossibleCopies(unsentMessages, message);
  const arrivalTime = getMessageTime(message);
  const wasStillSending = ({ failedAt }: ChatItem) => failedAt === undefined || failedAt >= arrivalTime;
  // The phone sends the oldest message first. So the oldest message that was still being sent at `arrivalTime` is
  // probably the copy.
  const oldestStillSending = possibleCopies.findLast(wasStillSending);
  const [newestPossibleCopy] = possibleCopies;
  return oldestStillSending ?? newestPossibleCopy;
}

/** Finds the phone's copy of a fetched message, and removes this copy from `unsentMessages`. */
function takeUnsentCopy(unsentMessages: ChatItem[], message: ChatItem): ChatItem | undefined {
  const unsentCopy = findUnsentCopy(unsentMessages, message);
  if (unsentCopy) unsentMessages.splice(unsentMessages.indexOf(unsentCopy), 1);
  return unsentCopy;
}

function mergeCopies(storedMessages: ChatItem[], pageMessages: ChatItem[]) {
  const keyEntries = storedMessages.flatMap((message) => getMessageKeys(message).map((key) => [key, message] as const));
  const messagesByKey = new Map(keyEntries);
  const unsentMessages = storedMessages.filter(({ sent }) => sent === false);
  const findStoredCopy = (message: ChatItem) => {
    const copies = getMessageKeys(message).map((key) => messagesByKey.get(key));
    return copies.find(Boolean) ?? takeUnsentCopy(unsentMessages, message);
  };
  // `takeUnsentCopy` expects the messages in the order in which they were sent.
  const pageOldestFirst = [...pageMessages].reverse();
  const storedCopies = new Map(pageOldestFirst.map((message) => [message, findStoredCopy(message)]));

  const mergedPage = pageMessages.map((message) => {
    const storedCopy = storedCopies.get(message);
    if (!storedCopy) return message;
    if (storedCopy.sent !== false) return updateCopy(storedCopy, message);
    // The patient's message was sent, although the phone never received the response.
    return updateCopy(storedCopy, { sent: true, _uploading: false, ...message });
  });
  const storedCopySet = new Set(storedCopies.values());
  const [oldestMessage] = pageOldestFirst;
  const copyOfOldestMessage = oldestMessage && storedCopies.get(oldestMessage);
  const wasOldestMessageFetchedBefore = copyOfOldestMessage !== undefined && copyOfOldestMessage.sent !== false;
  return {
    mergedPage,
    /** The stored messages that the page doesn't contain. */
    otherMessages: storedMessages.filter((message) => !storedCopySet.has(message)),
    /** Whether messages can be missing between the page and the older stored messages. */
    canHaveGap: !wasOldestMessageFetchedBefore,
  };
}

const isNewer = (message: ChatItem | undefined, otherMessage: ChatItem) =>
  message !== undefined && getMessageTime(message) > getMessageTime(otherMessage);

/** Inserts `otherMessages` into `messages` by time, without changing the order of either list. */
function insertByTime(messages: ChatItem[], otherMessages: ChatItem[]): ChatItem[] {
  const combinedMessages: ChatItem[] = [];
  let otherIndex = 0;
  for (const message of messages) {
    while (isNewer(otherMessages[otherIndex], message)) {
      combinedMessages.push(otherMessages[otherIndex] as ChatItem);
      otherIndex += 1;
    }
    combinedMessages.push(message);
  }
  return combinedMessages.concat(otherMessages.slice(otherIndex));
}

/**
 * Merges the newest page of a chat with the stored messages. Stored messages from the time span of the page are removed
 * if the page doesn't contain them.
 *
 * If there can be a gap between the page and the older stored messages, the older messages are removed too.
 * `useOlderPages` only fetches messages that are older than the oldest stored message, so it would never fill that gap.
 */
export function mergeNewestPage(storedMessages: ChatItem[], pageMessages: ChatItem[]): ChatItem[] {
  if (!pageMessages.length) return storedMessages;
  const { mergedPage, otherMessages, canHaveGap } = mergeCopies(storedMessages, pageMessages);
  const newestPageTime = getMessageTime(mergedPage[0]);
  const oldestPageTime = getMessageTime(mergedPage.at(-1));
  const shouldKeep = (message: ChatItem) => {
    // The back end has neither unsent messages nor the system messages that the app adds during a call.
    const isOnlyOnPhone = message.sent === false || message.msgtype === 'system';
    if (isOnlyOnPhone) return true;
    const messageTime = getMessageTime(message);
    const isNewerThanPage = messageTime > newestPageTime;
    if (isNewerThanPage) return true;
    // If the back end still had this message, the page would contain it.
    const isInTimeSpanOfPage = messageTime > oldestPageTime;
    if (isInTimeSpanOfPage) return false;
    return !canHaveGap;
  };
  const mergedMessages = insertByTime(mergedPage, otherMessages.filter(shouldKeep));
  return haveSameMessages(mergedMessages, storedMessages) ? storedMessages : mergedMessages;
}

const haveSameMessages = (messages: ChatItem[], otherMessages: ChatItem[]): boolean =>
  messages.length === otherMessages.length && messages.every((message, index) => message === otherMessages[index]);

/** Adds the messages of an older page that aren't stored yet. The stored messages stay unchanged. */
export function mergeOlderPage(storedMessages: ChatItem[], pageMessages: ChatItem[]): ChatItem[] {
  const storedKeys = new Set(storedMessages.flatMap(getMessageKeys));
  const newMessages = pageMessages.filter((message) => {
    const isMessageStored = getMessageKeys(message).some((key) => storedKeys.has(key));
    return !isMessageStored;
  });
  return newMessages.length ? insertByTime(storedMessages, newMessages) : storedMessages;
}
