import Menu from '@tabler/icons/outline/menu-2.svg';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import type { TextInputRef } from '@/components/inputs/TextInput';
import { MAX_FONT_SIZE_MULTIPLIER } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { messageField, SendIcon } from '@/modules/messaging/kit/ChatToolbar';

import { BotQuestionSequence as Steps } from '../../constants';
import { SearchBot } from '../../slice';
import { isWaiting, send, sendEditedSummary } from '../../turns/conversation';
import type { Step } from '../../types';

/** Puts the cursor into the input, and a text if one is given. */
export type InputHandle = { focus: (text?: string) => void };

const answeredByButtons: Step[] = [Steps.CHECK_SUMMARY, Steps.RECOMMENDATION, Steps.CLARIFY_FILTERS];

export function InputToolbar({ ref, onExpandModal }: { ref: Ref<InputHandle>; onExpandModal: () => void }) {
  const session = useAppSelector((state) => state.SearchBot.sessionObj);
  const { currSeqIndex: step, editSummary, editedSummary } = session;
  const window = useWindowDimensions();
  const field = useRef<TextInputRef>(null);
  const [typed, setTyped] = useState('');
  useImperativeHandle(ref, () => ({
    focus(text) {
      if (text) setTyped(text);
      field.current?.focus();
    },
  }));
  if (step === Steps.SESSION_END) return null;

  const text = editSummary ? editedSummary : typed;
  const canSend = !!text && !isWaiting(session);
  function handleSend() {
    field.current?.blur();
    if (editSummary) sendEditedSummary(text.trim());
    else if (send(text.trim())) setTyped('');
  }

  return (
    <View style={styles.bar}>
      <Touchable aria-label="Conversation options" onPress={onExpandModal} style={styles.button}>
        <Menu aria-hidden width={24} height={24} color="#A6A6A6" />
      </Touchable>
      {!answeredByButtons.includes(step) && (
        <>
          <TextInput
            key={String(editSummary)}
            ref={field}
            multiline
            autoFocus={editSummary}
            aria-label={editSummary ? 'Summary' : 'Message'}
            placeholder={step === Steps.QUESTIONNAIRE ? 'Others, please specify...' : 'Type a message...'}
            placeholderTextColor={Theme.Colors.brand.gray400}
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            value={text}
            onChangeText={editSummary ? (edited) => store.dispatch(SearchBot.setEditedSummary(edited)) : setTyped}
            // With the keyboard up, a small phone has no room for the editor's whole height.
            style={[messageField, styles.field, editSummary && [styles.editor, { maxHeight: window.height * 0.4 }]]}
          />
          <Touchable aria-label="Send" disabled={!canSend} onPress={handleSend} style={styles.button}>
            <SendIcon color={canSend ? undefined : Theme.Colors.brand.gray200} />
          </Touchable>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 10,
  },
  button: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  field: { flex: 1, minHeight: 40, paddingVertical: 10, borderRadius: 20 },
  editor: { height: 400, textAlignVertical: 'top' },
});
