import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useInterval } from '@/core/hooks/timers';
import { useAppSelector } from '@/core/store/useAppSelector';

import { send } from '../../turns/conversation';
import type { AdditionalChoiceAction, ChatMessage } from '../../types';

export type OnAction = (action: AdditionalChoiceAction, messageID: string) => void;

export function onPressChoice(text: string, specialty?: string): void {
  Keyboard.dismiss();
  send(text, specialty);
}

export const TextBubble = ({ text, isOwn }: { text: string; isOwn?: boolean }) => (
  <View style={[styles.bubble, isOwn && styles.own]}>
    <Text xClass={isOwn ? ['Paragraph1', 'white'] : 'Paragraph1'}>{text}</Text>
  </View>
);

type QuestionProps = { message: ChatMessage; disabled: boolean; onAction: OnAction };

export function QuestionBubble({ message: { _id, text, extraData = {} }, disabled, onAction }: QuestionProps) {
  const { choices = [], additionalChoices = [], isQuestionnaire, questionIndex = 0 } = extraData;
  const count = useAppSelector((state) => state.SearchBot.sessionObj.questions?.questions.length ?? 0);
  const xClass = disabled ? 'btn004Disabled' : 'btn004Unselected';
  const button = (title: string, onPress: () => void) => (
    <Button key={title} {...{ xClass, title, onPress, disabled }} style={styles.choice} />
  );
  return (
    <View style={[styles.bubble, styles.question]}>
      {isQuestionnaire && <Text xClass={['Label1', 'gray600']}>{`${questionIndex + 1} of ${count}`}</Text>}
      <Text xClass="Paragraph1">{text}</Text>
      {[...new Set(choices)]
        .filter((one) => !/^others?$/i.test(one))
        .map((one) => button(one, () => onPressChoice(one)))}
      {additionalChoices.map(({ name, action }) => button(name, () => onAction(action, _id)))}
    </View>
  );
}

export function TypingIndicator() {
  const [count, setCount] = useState(1);
  useInterval(500, () => setCount((shown) => (shown % 3) + 1));
  return (
    <View role="img" aria-label="The assistant is typing" style={[styles.bubble, styles.typing]}>
      {[1, 2, 3].slice(0, count).map((place) => (
        <View key={place} style={styles.dot} />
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
  own: { backgroundColor: Theme.Colors.brand.purple },
  question: { flex: 1, gap: 12, paddingVertical: 12 },
  choice: { alignSelf: 'stretch', height: 'auto', minHeight: 36, paddingVertical: 6 },
  typing: { width: 64, height: 36, flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '#D9D9D9' },
});
