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
function mergeFields(storedCopy: ChatItem, message: ChatItem): ChatItem {
  const updatedMessage = { ...storedCopy, ...message };
  // `withStructuralSharing` expects a reducer, so pass one that ignores the state and the action.
  const reuseUnchangedParts = withStructuralSharing<ChatItem, { type: '' }>(() => updatedMessage);
  return reuseUnchangedParts(storedCopy, { type: '' });
}

/** Merges a message with its stored copy, or adds it as the newest message. */
export function mergeMessage(storedMessages: ChatItem[], message: ChatItem): ChatItem[] {
  // A file can have two stored copies: the phone's copy, and a copy that was fetched before the upload ended.
  const storedCopies = storedMessages.filter(createCopyCheck(message));
  const [newestCopy] = storedCopies;
  if (!newestCopy) return [message, ...storedMessages];

  // `message` comes last, so that its fields replace those of the copies.
  const mergedMessage = [...storedCopies, message].reduce(mergeFields);
  // The merged message takes the place of its newest copy. An older copy is removed.
  const newestCopyIndex = storedMessages.indexOf(newestCopy);
  const newerMessages = storedMessages.slice(0, newestCopyIndex);
  const olderMessages = storedMessages
    .slice(newestCopyIndex + 1)
    .filter((olderMessage) => !storedCopies.includes(olderMessage));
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
 * Finds the unconfirmed messages that can be the phone's copy of a fetched message. They have the same content, and
 * were written before the fetched message arrived at the back end.
 */
function findPossibleCopies(unconfirmedMessages: ChatItem[], fetchedMessage: ChatItem): ChatItem[] {
  const arrivalTime = getMessageTime(fetchedMessage);
  const possibleCopies = unconfirmedMessages.filter(
    (message) =>
      getMessageType(message) === getMessageType(fetchedMessage) &&
      getTypedText(message) === getTypedText(fetchedMessage) &&
      getMessageTime(message) <= arrivalTime,
  );
  const fetchedFileName = fetchedMessage.filename;
  if (!fetchedFileName) return possibleCopies;
  const copiesWithSameName = possibleCopies.filter(
    ({ filename, name }) => filename === fetchedFileName || name === fetchedFileName,
  );
  // The back end may have renamed the file, so the names don't have to match.
  return copiesWithSameName.length ? copiesWithSameName : possibleCopies;
}

/**
 * Finds the phone's own copy of a fetched message. This copy is unconfirmed if the message has arrived, but the
 * response was lost.
 *
 * Normally, both copies have the same `clientRefId`. But not all chats return this id, and chats with a clinic never
 * return it for files. Without the id, the phone's copy can only be found by text, file name and time.
 */
function findUnconfirmedCopy(unconfirmedMessages: ChatItem[], fetchedMessage: ChatItem): ChatItem | undefined {
  if (!isFromPatient(fetchedMessage)) return;
  // The caller has already searched for this `refId` without success.
  if (refIdExtractor(fetchedMessage)) return;

  const possibleCopies = findPossibleCopies(unconfirmedMessages, fetchedMessage);
  const arrivalTime = getMessageTime(fetchedMessage);
  const sendingAtArrival = possibleCopies.filter(({ failedAt }) => {
    const isStillSending = failedAt === undefined;
    return isStillSending || failedAt >= arrivalTime;
  });
  // The phone sends the oldest message first, so that message has probably arrived.
  const oldestSendingAtArrival = sendingAtArrival.at(-1);
  const [newestPossibleCopy] = possibleCopies;
  return oldestSendingAtArrival ?? newestPossibleCopy;
}

/** A copy can only match one fetched message, so remove it from `unconfirmedMessages`. */
function takeUnconfirmedCopy(unconfirmedMessages: ChatItem[], fetchedMessage: ChatItem): ChatItem | undefined {
  const copy = findUnconfirmedCopy(unconfirmedMessages, fetchedMessage);
  if (copy) unconfirmedMessages.splice(unconfirmedMessages.indexOf(copy), 1);
  return copy;
}

function mergePageWithCopies(storedMessages: ChatItem[], pageMessages: ChatItem[]) {
  const keyEntries = storedMessages.flatMap((message) => getMessageKeys(message).map((key) => [key, message] as const));
  const messagesByKey = new Map(keyEntries);
  // The back end may have received these messages, although the phone got no successful response.
  const unconfirmedMessages = storedMessages.filter(({ sent }) => sent === false);
  const findStoredCopy = (message: ChatItem) => {
    const copies = getMessageKeys(message).map((key) => messagesByKey.get(key));
    return copies.find(Boolean) ?? takeUnconfirmedCopy(unconfirmedMessages, message);
  };
  // `takeUnconfirmedCopy` expects the messages in the order in which they were sent.
  const pageOldestFirst = [...pageMessages].reverse();
  const storedCopies = new Map(pageOldestFirst.map((message) => [message, findStoredCopy(message)]));

  const mergedPage = pageMessages.map((message) => {
    const storedCopy = storedCopies.get(message);
    if (!storedCopy) return message;
    if (storedCopy.sent !== false) return mergeFields(storedCopy, message);
    // The patient's message was sent, although the phone never received the response.
    return mergeFields(storedCopy, { sent: true, _uploading: false, ...message });
  });
  const storedCopySet = new Set(storedCopies.values());
  const [oldestMessage] = pageOldestFirst;
  const copyOfOldestMessage = oldestMessage && storedCopies.get(oldestMessage);
  const wasOldestMessageFetchedBefore = copyOfOldestMessage !== undefined && copyOfOldestMessage.sent !== false;
  return {
    mergedPage,
    storedMessagesMissingInPage: storedMessages.filter((message) => !storedCopySet.has(message)),
    /** Whether the store can lack messages between the fetched page and the older stored messages. */
    canHaveGap: !wasOldestMessageFetchedBefore,
  };
}

const isNewer = (message: ChatItem, otherMessage: ChatItem) => getMessageTime(message) > getMessageTime(otherMessage);

/** Combines two lists that start with the newest message. The result starts with the newest message, too. */
function combineByTime(messages: ChatItem[], addedMessages: ChatItem[]): ChatItem[] {
  const combinedMessages: ChatItem[] = [];
  let addedIndex = 0;
  for (const message of messages) {
    let addedMessage = addedMessages[addedIndex];
    while (addedMessage && isNewer(addedMessage, message)) {
      combinedMessages.push(addedMessage);
      addedIndex += 1;
      addedMessage = addedMessages[addedIndex];
    }
    combinedMessages.push(message);
  }
  const oldestAddedMessages = addedMessages.slice(addedIndex);
  return [...combinedMessages, ...oldestAddedMessages];
}

/**
 * Merges the newest page of a chat, which was just fetched, with the stored messages. Stored messages from the time
 * span of the page are removed if the page doesn't contain them.
 */
export function mergeNewestPage(storedMessages: ChatItem[], pageMessages: ChatItem[]): ChatItem[] {
  if (!pageMessages.length) return storedMessages;
  const mergeResult = mergePageWithCopies(storedMessages, pageMessages);
  const { mergedPage, storedMessagesMissingInPage, canHaveGap } = mergeResult;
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
    // `useOlderPages` continues before the oldest stored message, so it would never fill a newer gap.
    return !canHaveGap;
  };
  const mergedMessages = combineByTime(mergedPage, storedMessagesMissingInPage.filter(shouldKeep));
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
  return newMessages.length ? combineByTime(storedMessages, newMessages) : storedMessages;
}
