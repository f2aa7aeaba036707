import { withStructuralSharing } from '@/core/store/withStructuralSharing';

import {
  type ChatItem,
  createSameMessageCheck,
  getMessageKeys,
  getMessageTime,
  getMessageType,
  getTypedText,
  isFromPatient,
  isUnsent,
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
  const storedCopies = storedMessages.filter(createSameMessageCheck(message));
  const [newestCopy] = storedCopies;
  if (!newestCopy) return [message, ...storedMessages];

  // `message` comes last, so that its fields replace the fields of the stored copies.
  const mergedMessage = [...storedCopies, message].reduce(mergeFields);
  const hasJustBeenSent = isUnsent(newestCopy) && mergedMessage.sent;
  // The list starts with the newest message. A message that has just been sent is newer than the messages that arrived
  // in the meantime, so [unsent, arrived, just sent] becomes [unsent, just sent, arrived].
  const newIndex = storedMessages.findIndex(
    (storedMessage) => storedMessage === newestCopy || (hasJustBeenSent && !isUnsent(storedMessage)),
  );
  const otherMessages = storedMessages.filter((storedMessage) => !storedCopies.includes(storedMessage));
  return [...otherMessages.slice(0, newIndex), mergedMessage, ...otherMessages.slice(newIndex)];
}

/**
 * Finds the unconfirmed messages that can be the phone's copy of a fetched message: they have the same content, and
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
  // If no name matches, ignore the names, because the back end may have renamed the file.
  return copiesWithSameName.length ? copiesWithSameName : possibleCopies;
}

/**
 * Finds the phone's copy of a fetched message that has no `clientRefId`, for example a file in the chat with a clinic.
 * Compares the text, the file name and the time instead.
 */
function findUnconfirmedCopy(unconfirmedMessages: ChatItem[], fetchedMessage: ChatItem): ChatItem | undefined {
  if (!isFromPatient(fetchedMessage)) return;
  // The caller has already searched by `refId`, so a message with a `refId` has no copy here.
  if (refIdExtractor(fetchedMessage)) return;

  const possibleCopies = findPossibleCopies(unconfirmedMessages, fetchedMessage);
  const arrivalTime = getMessageTime(fetchedMessage);
  const hadFailedBeforeArrival = ({ failedAt }: ChatItem) => failedAt !== undefined && failedAt < arrivalTime;
  // The phone sends messages one after the other, so the oldest message in flight arrives first.
  const oldestCopyInFlight = possibleCopies.findLast((copy) => !hadFailedBeforeArrival(copy));
  if (oldestCopyInFlight) return oldestCopyInFlight;
  // The list starts with the newest copy, which was written closest to the arrival time.
  const [copyClosestToArrival] = possibleCopies;
  return copyClosestToArrival;
}

/**
 * Returns the phone's copy of a fetched message, and removes it from `unconfirmedMessages`. Otherwise, another
 * fetched message could get the same copy.
 */
function takeUnconfirmedCopy(unconfirmedMessages: ChatItem[], fetchedMessage: ChatItem): ChatItem | undefined {
  const copy = findUnconfirmedCopy(unconfirmedMessages, fetchedMessage);
  if (copy) unconfirmedMessages.splice(unconfirmedMessages.indexOf(copy), 1);
  return copy;
}

function mergePageWithStoredMessages(storedMessages: ChatItem[], pageMessages: ChatItem[]) {
  const keyEntries = storedMessages.flatMap((message) => getMessageKeys(message).map((key) => [key, message] as const));
  const messagesByKey = new Map(keyEntries);
  // An unsent message can have arrived although its response was lost. The page then contains it.
  const unconfirmedMessages = storedMessages.filter(isUnsent);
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
    if (!isUnsent(storedCopy)) return mergeFields(storedCopy, message);
    // The patient's message was sent, although the phone never received the response.
    return mergeFields(storedCopy, { sent: true, _uploading: false, ...message });
  });
  const storedCopySet = new Set(storedCopies.values());
  const [oldestMessage] = pageOldestFirst;
  const copyOfOldestMessage = oldestMessage && storedCopies.get(oldestMessage);
  const wasOldestMessageStored = copyOfOldestMessage !== undefined && !isUnsent(copyOfOldestMessage);
  return {
    mergedPage,
    storedMessagesMissingInPage: storedMessages.filter((message) => !storedCopySet.has(message)),
    /** Whether messages can be missing between the page and the older stored messages. */
    canHaveGapBeforePage: !wasOldestMessageStored,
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
  const mergeResult = mergePageWithStoredMessages(storedMessages, pageMessages);
  const { mergedPage, storedMessagesMissingInPage, canHaveGapBeforePage } = mergeResult;
  const newestPageTime = getMessageTime(mergedPage[0]);
  const oldestPageTime = getMessageTime(mergedPage.at(-1));
  const shouldKeep = (message: ChatItem) => {
    // The back end has neither unsent messages nor the system messages that the app adds during a call.
    const isOnlyOnPhone = isUnsent(message) || message.msgtype === 'system';
    if (isOnlyOnPhone) return true;

    const messageTime = getMessageTime(message);
    const isNewerThanPage = messageTime > newestPageTime;
    const isOlderThanPage = messageTime <= oldestPageTime;
    if (isNewerThanPage) return true;
    // If messages can be missing before the page, remove all older messages. `useOlderPages` then fetches them again.
    if (isOlderThanPage) return !canHaveGapBeforePage;
    // The page covers this time but doesn't contain the message, so the back end has deleted it.
    return false;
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
