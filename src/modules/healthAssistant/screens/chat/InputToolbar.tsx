/*
 * Renders the bottom bar of the chat: the options button and, in steps that accept typed text, a
 * field with a send button. One field serves two purposes, a normal message, whose draft is local
 * state, and the edited summary, whose text is in the store. Sending goes through the conversation
 * functions, and the parent can fill and focus the field through the ref.
 */
import Menu from '@tabler/icons/outline/menu-2.svg';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import type { TextInputRef } from '@/components/inputs/TextInput';
import { MAX_FONT_SIZE_MULTIPLIER } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { messageFieldStyle, SendIcon } from '@/modules/messaging/kit/ChatToolbar';

import { BotQuestionSequence as Steps } from '../../constants';
import { isWaitingForChatbot, sendEditedSummary, sendMessage } from '../../replies/conversation';
import { SearchBot } from '../../slice';
import type { Step } from '../../types';

/** `newText` replaces the text field's value. */
export type InputHandle = { focus: (options?: { newText?: string }) => void };

/**
 * `ref` gives the parent an `InputHandle`, not the native text field.
 */
type Props = { ref: Ref<InputHandle>; onOptionsPress: () => void };

/** In these steps, the patient responds with the buttons in the conversation. */
const stepsWithoutField: Step[] = [Steps.CHECK_SUMMARY, Steps.RECOMMENDATION, Steps.CLARIFY_FILTERS];

/** With an open keyboard, a small phone has no space for the summary's full height. */
const maxSummaryHeightRatio = 0.4;

export function InputToolbar({ ref, onOptionsPress }: Props) {
  const session = useAppSelector((state) => state.SearchBot.sessionObj);
  // `editSummary` decides which of the two texts the field shows, changes and sends.
  const { currSeqIndex: step, editSummary: isEditingSummary, editedSummary } = session;
  const { height: windowHeight } = useWindowDimensions();
  const fieldRef = useRef<TextInputRef>(null);
  const [message, setMessage] = useState('');
  // Without `newText`, or with an empty one, the current draft stays. In steps without a field,
  // `fieldRef.current` is null and the focus call does nothing.
  useImperativeHandle(ref, () => ({
    focus({ newText } = {}) {
      if (newText) setMessage(newText);
      fieldRef.current?.focus();
    },
  }));
  // This return has to come after the hooks, because React requires the same hooks in the same
  // order in every render.
  if (step === Steps.SESSION_END) return null;

  const hasField = !stepsWithoutField.includes(step);
  const value = isEditingSummary ? editedSummary : message;
  // Blocks sending while the field is empty or the chatbot still owes a response.
  const canSend = !!value && !isWaitingForChatbot(session);
  // The two texts are kept apart, so a half-typed message survives the editing of the summary.
  const handleChange = (newValue: string) => {
    if (isEditingSummary) store.dispatch(SearchBot.setEditedSummary(newValue));
    else setMessage(newValue);
  };
  const handleSend = () => {
    fieldRef.current?.blur();
    if (isEditingSummary) {
      sendEditedSummary(value.trim());
      return;
    }
    // The draft is cleared only if `sendMessage` reports success. Otherwise the patient would lose
    // the text and have to type it again.
    const isSent = sendMessage(value.trim());
    if (isSent) setMessage('');
  };
  // The smaller of the fixed height of 400 and 40% of the window applies: a window of 800 gives
  // 320, while one of 1100 would allow 440 and so leaves 400.
  const summaryStyle = [styles.summary, { maxHeight: windowHeight * maxSummaryHeightRatio }];

  return (
    <View style={styles.toolbar}>
      <Touchable aria-label="Conversation options" onPress={onOptionsPress} style={styles.button}>
        <Menu aria-hidden width={24} height={24} color="#A6A6A6" />
      </Touchable>
      {hasField && (
        <>
          <TextInput
            // The key mounts a new field, so that `autoFocus` works for the summary.
            key={String(isEditingSummary)}
            ref={fieldRef}
            multiline
            autoFocus={isEditingSummary}
            aria-label={isEditingSummary ? 'Summary' : 'Message'}
            placeholder={step === Steps.QUESTIONNAIRE ? 'Others, please specify...' : 'Type a message...'}
            placeholderTextColor={Theme.Colors.brand.gray400}
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            value={value}
            onChangeText={handleChange}
            style={[messageFieldStyle, styles.field, isEditingSummary && summaryStyle]}
          />
          <Touchable aria-label="Send" disabled={!canSend} onPress={handleSend} style={styles.button}>
            <SendIcon color={canSend ? undefined : Theme.Colors.brand.gray200} />
          </Touchable>
        </>
      )}
    </View>
  );
}

/**
 * The minimum height of 60 is one 40 high button plus the vertical padding of 10 on both sides.
 * `flex-end` keeps the buttons at the bottom while a multiline field grows.
 */
const styles = StyleSheet.create({
  toolbar: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 10,
  },
  button: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  field: { flex: 1, minHeight: 40, paddingVertical: 10, borderRadius: 20 },
  summary: { height: 400, textAlignVertical: 'top' },
});
