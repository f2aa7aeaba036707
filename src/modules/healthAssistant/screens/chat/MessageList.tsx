/*
 * Shows the conversation as a scrolling list and picks the right bubble for each message. The
 * store keeps messages newest first, while the list needs them oldest first, so a reversed copy is
 * rendered. The ID of the newest message drives two things: the list jumps to the end when it
 * changes, and only that message's question can still be answered. Actions from question bubbles
 * pass up through `onAction`.
 */
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import Logo from '@/assets/logo.svg';
import { FlashList, type FlashListRef } from '@/components/layout/FlashList';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';

import { BubbleType, MessageID } from '../../constants';
import type { ChatMessage } from '../../types';
import { type OnAction, QuestionBubble, TextBubble, TypingIndicator } from './bubbles';
import { DoctorRecommendationBubble, SpecializationRecommendationBubble } from './recommendations';

/**
 * Starts at the newest message, and follows new content only if the patient is within 20% of the
 * visible height from the bottom.
 */
const scrollBehavior = { startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 };
const keyExtractor = ({ _id }: ChatMessage) => _id;
/**
 * Rows are reused among messages of the same type, so the sender and the kind of bubble both
 * belong in it: a patient's text and a chatbot's question have different layouts.
 */
const getItemType = ({ bubbleType, user }: ChatMessage) => `${user._id}-${bubbleType}`;

export function MessageList({ onAction }: { onAction: OnAction }) {
  const messages = useAppSelector((state) => state.SearchBot.sessionObj.messages);
  // `reverse` changes the array in place, so it must work on a copy and not on the store's state.
  const messagesOldestFirst = useMemo(() => [...messages].reverse(), [messages]);
  const listRef = useRef<FlashListRef<ChatMessage>>(null);
  const newestID = messages[0]?._id;
  // Unlike the threshold above, this scrolls down even if the patient has scrolled far up. It
  // depends on the ID, so a change to an existing message doesn't move the list.
  useEffect(() => {
    if (newestID) listRef.current?.scrollToEnd({ animated: false });
  }, [newestID]);

  return (
    <View role="log" aria-label="Conversation" style={styles.list}>
      <FlashList
        ref={listRef}
        data={messagesOldestFirst}
        keyExtractor={keyExtractor}
        getItemType={getItemType}
        renderItem={({ item: message, index }) => (
          <Message
            message={message}
            nextMessage={messagesOldestFirst[index + 1]}
            isNewest={message._id === newestID}
            onAction={onAction}
          />
        )}
        maintainVisibleContentPosition={scrollBehavior}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        tabIndex={0}
      />
    </View>
  );
}

type MessageProps = { message: ChatMessage; nextMessage?: ChatMessage; isNewest: boolean; onAction: OnAction };

/**
 * The recommendation cards come first because they take the full width, without the avatar and the
 * row's padding.
 */
function Message({ message, nextMessage, isNewest, onAction }: MessageProps) {
  const { _id, bubbleType, user, text, extraData } = message;
  if (bubbleType === BubbleType.SPECIALIZATION_RECOMMENDATION) return <SpecializationRecommendationBubble />;
  if (bubbleType === BubbleType.DOCTOR_RECOMMENDATION) {
    // The list reuses its rows for other messages. The key resets the scroll position of the cards.
    return <DoctorRecommendationBubble key={_id} id={extraData?.id} />;
  }
  if (user._id === MessageID.USER) {
    return (
      <View style={[styles.row, styles.patientRow]}>
        <TextBubble isFromPatient text={text} />
      </View>
    );
  }
  // If the chatbot sends several messages in a row, only show the avatar beside the last one.
  const isNextFromChatbot = nextMessage?.user._id === MessageID.BOT;
  // The hidden avatar is transparent rather than left out, so that it keeps its space and the
  // bubbles stay aligned.
  return (
    <View style={styles.row}>
      <View aria-hidden style={[styles.avatar, isNextFromChatbot && styles.invisible]}>
        <Logo width={24} height={24} />
      </View>
      {bubbleType === BubbleType.QUESTION && (
        <QuestionBubble message={message} onAction={onAction} disabled={!isNewest} />
      )}
      {bubbleType === BubbleType.TYPING && <TypingIndicator />}
      {!bubbleType && <TextBubble text={text} />}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingBottom: 20 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingTop: 8, paddingLeft: 8, paddingRight: 60 },
  patientRow: { justifyContent: 'flex-end', paddingLeft: 60, paddingRight: 8 },
  avatar: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.gray100,
  },
  invisible: { opacity: 0 },
});
