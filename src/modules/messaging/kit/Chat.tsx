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
import { text } from '@/core/schemas/schema';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { type ChatItem, dateExtractor, getMessageKeys, getMessageType } from '../chatItem';
import { getLastMessageText } from '../inbox/getLastMessageText';
import { hasFailedToSend, isSending } from '../sendingStatus';
import { ChatProfilesContext, useChatProfilesSelector } from './contexts';
import { MessageRow } from './MessageRow';
import { getSpeakerName } from './personas';
import type { ChatExtractors, ChatProfiles, TextParser } from './types';

export type ChatProps = {
  /** The newest first. */
  messages?: ChatItem[];
  profiles: ChatProfiles;
  /** The same object at every drawing. */
  extractors: ChatExtractors;
  /** Senders are told apart by their pictures, or in a call by their names. */
  senders?: 'avatars' | 'names';
  /** The patient has come near the oldest message. */
  onEndReached?: () => void;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** The last fetch failed: what stands here may not be all. */
  lacksNewer?: boolean;
  lacksOlder?: boolean;
  /** It has no greeting, so an empty one says that nothing was written. */
  mayBeEmpty?: boolean;
  /** What a screen reader tells of a message that arrives; as in the inbox, if nothing else is said. */
  previewOf?: (message: ChatItem) => string | undefined;
  TextParserComponent?: TextParser;
};

/** A conversation, with its newest message at the bottom. */
export function Chat({ messages, profiles, mayBeEmpty, ...list }: ChatProps) {
  const { lacksNewer = false, refreshing, onRefresh } = list;
  const context = useContextValue(profiles);
  if (messages?.length)
    return (
      <ChatProfilesContext value={context}>
        <MessageContainer {...list} messages={messages} />
      </ChatProfilesContext>
    );
  if (mayBeEmpty && !lacksNewer) return <RenderEmpty />;
  return (
    <LoadingOrError
      contentName="The messages"
      hasFailed={lacksNewer}
      onRetry={() => onRefresh?.()}
      isRetrying={refreshing}
    />
  );
}

const RenderEmpty = () => (
  <View style={styles.note}>
    <Text xClass={['Body3', 'gray400', 'textCenter']}>You have no messages.</Text>
  </View>
);

const keepingPlace = { startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 };

/** An own message keeps its row when the back end's copy takes its place. */
const keyOf = (item?: ChatItem) => item && getMessageKeys(item)[0];
const keyExtractor = (item: ChatItem, index: number) => keyOf(item) ?? `index-${index}`;
const getItemType = (item: ChatItem) => `${getMessageType(item)}-${item.pagetype ?? ''}`;

const days = new WeakMap<ChatItem, string>();

/** Worked out once: each new message makes every row ask for its neighbours' days again. */
function dayOf(item?: ChatItem): string {
  if (!item) return '';
  const day = days.get(item) ?? toPhil(dateExtractor(item), 'MMM DD, YYYY');
  days.set(item, day);
  return day;
}

function MessageContainer(props: Omit<ChatProps, 'profiles'> & { messages: ChatItem[] }) {
  const { messages, extractors, senders = 'avatars', onEndReached, refreshing = false, onRefresh } = props;
  const { TextParserComponent, previewOf = getLastMessageText, lacksNewer, lacksOlder } = props;
  // An inverted list would turn a mouse wheel round. What is on its way stands below what has arrived.
  const data = useMemo(
    () => [...messages].reverse().sort((one, other) => Number(isSending(one)) - Number(isSending(other))),
    [messages],
  );
  const list = useShowingOwn(messages[0]);
  const { follow, ...following } = useFollowingEnd(list);

  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<ChatItem>) => {
      if (getMessageType(item) === 'system') return <SystemBubble currentMessage={item} />;
      const [previous, next] = [data[index - 1], data[index + 1]];
      const [sender, day] = [extractors.profileExtractor(item), dayOf(item)];
      const isApart = (other?: ChatItem) =>
        !other ||
        getMessageType(other) === 'system' ||
        extractors.profileExtractor(other) !== sender ||
        dayOf(other) !== day;
      return (
        <MessageRow
          currentMessage={item}
          rowKey={keyExtractor(item, index)}
          avatarProfile={sender ?? ''}
          Bubble={extractors.bubbleExtractor(item)}
          senders={senders}
          isFirst={!previous}
          newDay={day === dayOf(previous) ? '' : day}
          isPrevUserDifferent={isApart(previous)}
          isNextUserDifferent={isApart(next)}
          TextParserComponent={TextParserComponent}
        />
      );
    },
    [data, extractors, senders, TextParserComponent],
  );

  return (
    <View role="log" aria-label="Messages" aria-live="off" onLayout={follow} style={styles.list}>
      <FlashList
        ref={list}
        {...following}
        data={data}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        getItemType={getItemType}
        maintainVisibleContentPosition={keepingPlace}
        onStartReached={onEndReached}
        onStartReachedThreshold={0.2}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        tabIndex={0}
        refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        ListHeaderComponent={lacksOlder && onEndReached ? <Gap what="Earlier" onRetry={onEndReached} /> : null}
      />
      {lacksNewer && onRefresh && <Gap what="New" onRetry={onRefresh} isRetrying={refreshing} />}
      <News {...{ messages, extractors, previewOf }} unsent={messages.find(hasFailedToSend)} />
    </View>
  );
}

const Gap = ({ what, ...retry }: { what: string; onRetry: () => void; isRetrying?: boolean }) => (
  <View style={styles.gap}>
    <LoadErrorLine contentName={`${what} messages`} {...retry} />
  </View>
);

type NewsProps = Required<Pick<ChatProps, 'extractors' | 'previewOf'>> & { messages: ChatItem[]; unsent?: ChatItem };

/** Tells what arrives, and what can't be sent, while the chat is open. The list itself would tell the older ones too. */
function News({ messages: [newest], unsent, extractors, previewOf }: NewsProps) {
  const [atOpening] = useState({ newest, unsent });
  const key = (newest && extractors.profileExtractor(newest)) ?? '';
  const profile = useChatProfilesSelector((profiles) => profiles[key]) ?? {};
  // By its key each is told, though the words may be the same.
  const tell = (message?: ChatItem, old?: ChatItem, speaker = '') =>
    message &&
    keyOf(message) !== keyOf(old) && (
      <VisuallyHidden key={keyOf(message)}>{speaker + (previewOf(message)?.trim() || 'New message')}</VisuallyHidden>
    );
  return (
    <>
      <LiveRegion>
        {profile.position !== 'right' && tell(newest, atOpening.newest, `${getSpeakerName(profile, key)}: `)}
      </LiveRegion>
      <LiveRegion>{tell(unsent, atOpening.unsent)}</LiveRegion>
    </>
  );
}

/** What the patient has just written comes into sight, however far up the list stood. */
function useShowingOwn(newest?: ChatItem) {
  const list = useRef<FlashListRef<ChatItem>>(null);
  const written = newest?.sent === false && keyExtractor(newest, 0);
  useEffect(() => {
    if (written) list.current?.scrollToEnd({ animated: false });
  }, [written]);
  return list;
}

/**
 * The list's own following falls behind when tall messages come in a row, or a picture takes its room, and doesn't see
 * that the keyboard or a notice takes some of the list's.
 */
function useFollowingEnd(list: RefObject<FlashListRef<ChatItem> | null>) {
  const place = useRef({ isAtEnd: true, offset: 0 }).current;
  const follow = () => {
    const scroller = list.current?.getNativeScrollRef() as ScrollViewInstance | null | undefined;
    if (place.isAtEnd) scroller?.scrollToEnd({ animated: false });
  };
  return {
    follow,
    onScroll({
      nativeEvent: { contentOffset, contentSize, layoutMeasurement },
    }: NativeSyntheticEvent<NativeScrollEvent>) {
      const screensBelow = (contentSize.height - contentOffset.y) / layoutMeasurement.height - 1;
      if (screensBelow < 0.02) place.isAtEnd = true;
      else if (contentOffset.y < place.offset) place.isAtEnd = false;
      place.offset = contentOffset.y;
    },
    onContentSizeChange: follow,
  };
}

const wordsOf = ({ txt, text: words, msg, message }: ChatItem) => [txt, words, msg, message].map(text).find(Boolean);

const SystemBubble = ({ currentMessage }: { currentMessage: ChatItem }) => (
  <Text xClass={['Label1', 'gray400', 'textCenter']} style={styles.system}>
    {wordsOf(currentMessage)}
  </Text>
);

const styles = StyleSheet.create({
  list: { flex: 1 },
  gap: { paddingHorizontal: 20, paddingVertical: 10 },
  note: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  system: { paddingHorizontal: 20, paddingTop: 5, paddingBottom: 15 },
});
