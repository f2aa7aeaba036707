/*
 * Contains the bubbles for plain texts, questions and the typing indicator. A pressed answer is
 * sent as if the patient had typed it, whereas an additional choice is reported to the parent as
 * an action together with the message's ID. The bubbles take their content from props, apart from
 * the number of questions, which comes from the session in the store.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useInterval } from '@/core/hooks/timers';
import { useAppSelector } from '@/core/store/useAppSelector';

import { sendMessage } from '../../replies/conversation';
import type { AdditionalChoiceAction, ChatMessage } from '../../types';

export type OnAction = (action: AdditionalChoiceAction, messageID: string) => void;

/**
 * The text becomes the patient's message, and `specialty` carries the bare name beside it: "See
 * Cardiology doctors" goes with "Cardiology", so the name needn't be parsed from the sentence.
 */
export function onPressChoice(text: string, specialty?: string): void {
  Keyboard.dismiss();
  sendMessage(text, specialty);
}

export const TextBubble = ({ text, isFromPatient }: { text: string; isFromPatient?: boolean }) => (
  <View style={[styles.bubble, isFromPatient && styles.patientBubble]}>
    <Text xClass={isFromPatient ? ['Paragraph1', 'white'] : 'Paragraph1'}>{text}</Text>
  </View>
);

type QuestionProps = { message: ChatMessage; disabled: boolean; onAction: OnAction };

/**
 * `disabled` turns off all the buttons of an older question, so that it can't be answered again
 * after a newer message. `extraData` may be missing, hence the defaults.
 */
export function QuestionBubble({ message: { _id, text, extraData = {} }, disabled, onAction }: QuestionProps) {
  const { choices = [], additionalChoices = [], isQuestionnaire, questionIndex = 0 } = extraData;
  const questionCount = useAppSelector((state) => state.SearchBot.sessionObj.questions?.questions.length ?? 0);
  // The choices serve as React keys, so duplicates have to go. A `Set` keeps the order of first
  // appearance.
  const uniqueChoices = [...new Set(choices)];
  // Leave out "Other", because the patient can type any other answer.
  const choicesWithoutOther = uniqueChoices.filter((choice) => !/^others?$/i.test(choice));
  // `questionIndex` starts at 0, so index 0 of five questions reads "1 of 5".
  return (
    <View style={[styles.bubble, styles.question]}>
      {isQuestionnaire && <Text xClass={['Label1', 'gray600']}>{`${questionIndex + 1} of ${questionCount}`}</Text>}
      <Text xClass="Paragraph1">{text}</Text>
      {choicesWithoutOther.map((choice) => (
        <ChoiceButton key={choice} title={choice} disabled={disabled} onPress={() => onPressChoice(choice)} />
      ))}
      {additionalChoices.map(({ name, action }) => (
        <ChoiceButton key={name} title={name} disabled={disabled} onPress={() => onAction(action, _id)} />
      ))}
    </View>
  );
}

type ChoiceProps = { title: string; disabled: boolean; onPress: () => void };

const ChoiceButton = ({ title, disabled, onPress }: ChoiceProps) => (
  <Button
    xClass={disabled ? 'btn004Disabled' : 'btn004Unselected'}
    title={title}
    disabled={disabled}
    onPress={onPress}
    style={styles.choice}
  />
);

const typingIntervalMs = 500;
/**
 * Three dots of 10, two gaps of 5 and the padding of 12 on both sides add up to the bubble's fixed
 * width of 64. A higher number needs a wider bubble.
 */
const maxDots = 3;

export function TypingIndicator() {
  const [dotCount, setDotCount] = useState(1);
  // The count runs 1, 2, 3 and back to 1, because 3 % 3 + 1 is 1. It never reaches 0, so the
  // bubble is never empty.
  useInterval(typingIntervalMs, () => setDotCount((previousCount) => (previousCount % maxDots) + 1));
  const dotNumbers = Array.from({ length: dotCount }, (_, index) => index);
  return (
    <View role="img" aria-label="The assistant is typing" style={[styles.bubble, styles.typing]}>
      {dotNumbers.map((dotNumber) => (
        <View key={dotNumber} style={styles.dot} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    flexShrink: 1,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: Theme.Colors.brand.gray50,
  },
  patientBubble: { backgroundColor: Theme.Colors.brand.purple },
  question: { flex: 1, gap: 12, paddingVertical: 12 },
  choice: { alignSelf: 'stretch', height: 'auto', minHeight: 36, paddingVertical: 6 },
  typing: { width: 64, height: 36, flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '#D9D9D9' },
});
