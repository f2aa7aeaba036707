import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';

import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@/components/layout/FlashList';
import { LiveRegion } from '@/components/text/LiveRegion';
import { Text } from '@/components/text/StyledText';
import { VisuallyHidden } from '@/components/text/VisuallyHidden';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useContextValue } from '@/core/contextStore';
import { toPhil } from '@/core/dates/philippineTime';
import { text as parseText } from '@/core/schemas/schema';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { type ChatItem, dateExtractor, getMessageKeys, getMessageType, isUnsent } from '../chatItem';
import { getLastMessageText } from '../inbox/getLastMessageText';
import { hasFailedToSend, isSending } from '../sendingStatus';
import { ChatProfilesContext, useChatProfilesSelector } from './contexts';
import { MessageRow } from './MessageRow';
import { getAnnouncedName } from './personas';
import type { ChatProfiles, MessagePresentation, MessageTextComponent } from './types';

export type ChatProps = {
  /** The messages to show, starting with the newest. */
  messages?: ChatItem[];
  profiles: ChatProfiles;
  /** Pass the same object in each render, because a new object rerenders all messages. */
  messagePresentation: MessagePresentation;
  /** What the chat shows beside a message: the sender's avatar (the default) or the sender's name. */
  senderLabelType?: 'avatar' | 'name';
  /** Called when the patient scrolls near the oldest message. */
  onEndReached?: () => void;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** Whether the newest messages could not be fetched, so that some can be missing. */
  hasRefreshFailed?: boolean;
  /** Whether the next page of older messages could not be fetched. */
  hasOlderPageFailed?: boolean;
  /** Whether to show a note if there are no messages. By default, a chat without messages counts as still loading. */
  showsEmptyNote?: boolean;
  /** Returns the text that a screen reader announces for a new message. By default, the text that the inbox shows. */
  getAnnouncement?: (message: ChatItem) => string | undefined;
  TextParserComponent?: MessageTextComponent;
};

/** The messages of a chat, with the newest at the bottom. */
export function Chat({ messages, profiles, showsEmptyNote, ...listProps }: ChatProps) {
  const { hasRefreshFailed = false, refreshing, onRefresh } = listProps;
  const profilesContextValue = useContextValue(profiles);
  if (messages?.length) {
    return (
      <ChatProfilesContext value={profilesContextValue}>
        <MessageContainer {...listProps} messages={messages} />
      </ChatProfilesContext>
    );
  }
  if (showsEmptyNote && !hasRefreshFailed) return <RenderEmpty />;
  return (
    <LoadingOrError
      contentName="The messages"
      hasFailed={hasRefreshFailed}
      onRetry={() => onRefresh?.()}
      isRetrying={refreshing}
    />
  );
}

const RenderEmpty = () => (
  <View style={styles.emptyNote}>
    <Text xClass={['Body3', 'gray400', 'textCenter']}>You have no messages.</Text>
  </View>
);

const scrollPositionSettings = { startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 };

/** The key stays the same after a message was sent, so that the message keeps its row. */
const getRowKey = (message?: ChatItem) => message && getMessageKeys(message)[0];
const keyExtractor = (message: ChatItem, index: number) => getRowKey(message) ?? `index-${index}`;
const getItemType = (message: ChatItem) => `${getMessageType(message)}-${message.pagetype ?? ''}`;

const cachedDays = new WeakMap<ChatItem, string>();

/**
 * Formats the day of a message. The result is cached, because all rows compare their days again after each new message.
 */
function getDay(message?: ChatItem): string {
  if (!message) return '';
  const day = cachedDays.get(message) ?? toPhil(dateExtractor(message), 'MMM DD, YYYY');
  cachedDays.set(message, day);
  return day;
}

function MessageContainer(props: Omit<ChatProps, 'profiles'> & { messages: ChatItem[] }) {
  const {
    messages,
    messagePresentation,
    senderLabelType = 'avatar',
    onEndReached: fetchOlderMessages,
    refreshing = false,
    onRefresh,
  } = props;
  const { TextParserComponent, getAnnouncement = getLastMessageText, hasRefreshFailed, hasOlderPageFailed } = props;
  const messagesOldestFirst = useMemo(() => sortForDisplay(messages), [messages]);
  const listRef = useScrollToNewMessage(messages[0]);
  const { keepListAtEnd, ...scrollHandlers } = useStayAtEnd(listRef);

  const renderItem = useCallback(
    ({ item: message, index }: ListRenderItemInfo<ChatItem>) => {
      if (getMessageType(message) === 'system') return <SystemBubble currentMessage={message} />;

      const previousMessage = messagesOldestFirst[index - 1];
      const nextMessage = messagesOldestFirst[index + 1];
      const { profileExtractor: getSenderKey, bubbleExtractor: getBubble } = messagePresentation;
      const senderKey = getSenderKey(message);
      const day = getDay(message);
      const isInSameGroup = (otherMessage?: ChatItem) =>
        otherMessage !== undefined &&
        getMessageType(otherMessage) !== 'system' &&
        getSenderKey(otherMessage) === senderKey &&
        getDay(otherMessage) === day;
      return (
        <MessageRow
          currentMessage={message}
          rowKey={keyExtractor(message, index)}
          avatarProfile={senderKey ?? ''}
          Bubble={getBubble(message)}
          senderLabelType={senderLabelType}
          isFirst={!previousMessage}
          dayHeading={day === getDay(previousMessage) ? '' : day}
          isPrevUserDifferent={!isInSameGroup(previousMessage)}
          isNextUserDifferent={!isInSameGroup(nextMessage)}
          TextParserComponent={TextParserComponent}
        />
      );
    },
    [messagesOldestFirst, messagePresentation, senderLabelType, TextParserComponent],
  );

  return (
    <View role="log" aria-label="Messages" aria-live="off" onLayout={keepListAtEnd} style={styles.list}>
      <FlashList
        ref={listRef}
        {...scrollHandlers}
        data={messagesOldestFirst}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        getItemType={getItemType}
        maintainVisibleContentPosition={scrollPositionSettings}
        onStartReached={fetchOlderMessages}
        onStartReachedThreshold={0.2}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        // Lets the patient focus the list and scroll it with the keyboard.
        tabIndex={0}
        refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        ListHeaderComponent={
          hasOlderPageFailed && fetchOlderMessages ? (
            <MissingMessagesLine contentName="Earlier messages" onRetry={fetchOlderMessages} />
          ) : null
        }
      />
      {hasRefreshFailed && onRefresh && (
        <MissingMessagesLine contentName="New messages" onRetry={onRefresh} isRetrying={refreshing} />
      )}
      <MessageAnnouncer
        newestMessage={messages[0]}
        failedMessage={messages.find(hasFailedToSend)}
        getSenderKey={messagePresentation.profileExtractor}
        getAnnouncement={getAnnouncement}
      />
    </View>
  );
}

/**
 * Sorts the oldest message first, and messages that are still being sent last. An inverted list would show the newest
 * message at the bottom too, but the mouse wheel would then scroll in the wrong direction.
 */
function sortForDisplay(messages: ChatItem[]): ChatItem[] {
  const messagesOldestFirst = [...messages].reverse();
  return messagesOldestFirst.sort((a, b) => Number(isSending(a)) - Number(isSending(b)));
}

type MissingMessagesProps = { contentName: string; onRetry: () => void; isRetrying?: boolean };

const MissingMessagesLine = (props: MissingMessagesProps) => (
  <View style={styles.missingMessages}>
    <LoadErrorLine {...props} />
  </View>
);

type AnnouncerProps = Required<Pick<ChatProps, 'getAnnouncement'>> & {
  getSenderKey: MessagePresentation['profileExtractor'];
  newestMessage?: ChatItem;
  failedMessage?: ChatItem;
};

/**
 * Makes screen readers announce new messages, and messages that could not be sent, while the chat is open. If the whole
 * list were a live region, screen readers would also announce older messages when they are loaded.
 */
function MessageAnnouncer({ newestMessage, failedMessage, getSenderKey, getAnnouncement }: AnnouncerProps) {
  const newestKey = getRowKey(newestMessage);
  const failedKey = getRowKey(failedMessage);
  // These messages were already in the chat when it opened, so they are never announced.
  const [initialKeys] = useState({ newestKey, failedKey });
  const senderKey = (newestMessage && getSenderKey(newestMessage)) ?? '';
  const sender = useChatProfilesSelector((profiles) => profiles[senderKey]) ?? {};
  // The chat shows the patient's own messages on the right.
  const isOwnMessage = sender.position === 'right';

  const renderAnnouncement = (message: ChatItem, prefix = '') => (
    // The key makes screen readers announce a message even if the previous message had the same text.
    <VisuallyHidden key={getRowKey(message)}>
      {prefix + (getAnnouncement(message)?.trim() || 'New message')}
    </VisuallyHidden>
  );
  const hasNewMessage = newestKey !== initialKeys.newestKey;
  const shouldAnnounceMessage = hasNewMessage && !isOwnMessage;
  const senderPrefix = `${getAnnouncedName(sender, senderKey)}: `;
  const hasNewFailure = failedKey !== initialKeys.failedKey;
  return (
    <>
      <LiveRegion>
        {newestMessage && shouldAnnounceMessage && renderAnnouncement(newestMessage, senderPrefix)}
      </LiveRegion>
      {/* This text needs no sender, because it starts with "Not sent". */}
      <LiveRegion>{failedMessage && hasNewFailure && renderAnnouncement(failedMessage)}</LiveRegion>
    </>
  );
}

/** Scrolls to the end each time the patient sends a message. */
function useScrollToNewMessage(newestMessage?: ChatItem) {
  const listRef = useRef<FlashListRef<ChatItem>>(null);
  // Only the patient's own messages can be unsent, so messages of other people don't scroll the list.
  const newOwnMessageKey = newestMessage && isUnsent(newestMessage) ? keyExtractor(newestMessage, 0) : undefined;
  useEffect(() => {
    if (newOwnMessageKey) listRef.current?.scrollToEnd({ animated: false });
  }, [newOwnMessageKey]);
  return listRef;
}

/**
 * Keeps the list at its end unless the patient scrolls up. FlashList's own setting fails if several tall messages
 * arrive in a row, if a picture gets its height later, or if the list becomes smaller.
 */
function useStayAtEnd(listRef: RefObject<FlashListRef<ChatItem> | null>) {
  const scrollState = useRef({ shouldStayAtEnd: true, offset: 0 }).current;
  const keepListAtEnd = () => {
    const scrollView = listRef.current?.getNativeScrollRef() as ScrollViewInstance | null | undefined;
    if (scrollState.shouldStayAtEnd) scrollView?.scrollToEnd({ animated: false });
  };
  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const visibleHeight = layoutMeasurement.height;
    const hiddenHeightBelow = contentSize.height - contentOffset.y - visibleHeight;
    // The list also counts as being at its end if only a few pixels are hidden.
    const isAtEnd = hiddenHeightBelow < visibleHeight * 0.02;
    const hasScrolledUp = contentOffset.y < scrollState.offset;
    // Don't only check `isAtEnd`: a new message also moves the end out of view, although the patient hasn't scrolled.
    scrollState.shouldStayAtEnd = isAtEnd || (scrollState.shouldStayAtEnd && !hasScrolledUp);
    scrollState.offset = contentOffset.y;
  };
  return { keepListAtEnd, onScroll: handleScroll, onContentSizeChange: keepListAtEnd };
}

function getSystemText({ txt, text, msg, message }: ChatItem): string | undefined {
  const possibleTexts = [txt, text, msg, message].map(parseText);
  return possibleTexts.find(Boolean);
}

const SystemBubble = ({ currentMessage }: { currentMessage: ChatItem }) => (
  <Text xClass={['Label1', 'gray400', 'textCenter']} style={styles.systemText}>
    {getSystemText(currentMessage)}
  </Text>
);

const styles = StyleSheet.create({
  list: { flex: 1 },
  missingMessages: { paddingHorizontal: 20, paddingVertical: 10 },
  emptyNote: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  systemText: { paddingHorizontal: 20, paddingTop: 5, paddingBottom: 15 },
});
