import { useNavigation } from '@react-navigation/native';
import ThumbDown from '@tabler/icons/outline/thumb-down.svg';
import ThumbUp from '@tabler/icons/outline/thumb-up.svg';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAppSelector } from '@/core/store/useAppSelector';

import { BotQuestionSequence as Steps } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { specialtyOf } from '../../turns/doctorTexts';

type Props = { onSessionStart: () => void; onHelperPress: (text: string) => void };

export function ChatFooter({ onSessionStart, onHelperPress }: Props) {
  const { currSeqIndex, searchFilter, sessionID = '' } = useAppSelector((state) => state.SearchBot.sessionObj);
  if (currSeqIndex === Steps.SESSION_END) return <SessionEndFooter {...{ sessionID, onSessionStart }} />;
  if (currSeqIndex !== Steps.DOCTOR_RECOMMENDATION) return null;

  const prompts = [
    'I prefer doctors in Quezon City, Manila...',
    'Suggest doctors that accept [HMO]...',
    "Who's available tomorrow morning...",
    `Help me find ${specialtyOf(searchFilter)} doctors...`,
  ];
  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={styles.chips}
      >
        {prompts.map((prompt) => (
          <Touchable key={prompt} onPress={() => onHelperPress(prompt)} style={styles.chip}>
            <Text xClass={['Label1', 'textCenter']} numberOfLines={2}>
              {prompt}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

function SessionEndFooter({ sessionID, onSessionStart }: { sessionID: string; onSessionStart: () => void }) {
  const navigation = useNavigation();
  const vote = (isHelpful: boolean, title: string, Thumb: typeof ThumbUp) => (
    <Touchable onPress={() => navigation.navigate(ScreenNames.Feedback, { isHelpful, sessionID })} style={styles.vote}>
      <Thumb aria-hidden width={18} height={18} color={Theme.Colors.brand.gray400} />
      <Text xClass="Button2">{title}</Text>
    </Touchable>
  );
  return (
    <View style={styles.end}>
      <Text xClass="Body1">Was this helpful?</Text>
      <View style={styles.votes}>
        {vote(true, 'YES', ThumbUp)}
        {vote(false, 'NO', ThumbDown)}
      </View>
      <Button xClass="btn004Unselected" title="Start with a New Health Concern" onPress={onSessionStart} />
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { gap: 12, paddingHorizontal: 12, paddingTop: 6 },
  chip: {
    maxWidth: 200,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.purple,
  },
  end: { alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  votes: { flexDirection: 'row', gap: 12 },
  vote: {
    height: 36,
    minWidth: 88,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.gray200,
  },
});
