/*
 * Renders what stands between the messages and the input toolbar, chosen by the current step of
 * the session in the store. After doctors were recommended, it is a row of example questions, and
 * a press hands the text to the parent. At the end of the session, it is the feedback buttons,
 * which open a modal, and a button for a new session. In other steps it renders nothing.
 */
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
import { getSpecialtyName } from '../../replies/doctorTexts';
import { ScreenNames } from '../../routeNames';

/**
 * `onPromptPress` receives the text exactly as shown, including the dots and the "[HMO]" that the
 * patient is to replace, so it is a draft rather than a finished message.
 */
type Props = { onNewSession: () => void; onPromptPress: (prompt: string) => void };

/** Suggests questions after doctors were recommended, and asks for feedback after the conversation. */
export function ChatFooter({ onNewSession, onPromptPress }: Props) {
  // The default for `sessionID` is needed because the feedback route requires a string.
  const {
    currSeqIndex: currentStep,
    searchFilter,
    sessionID = '',
  } = useAppSelector((state) => state.SearchBot.sessionObj);
  if (currentStep === Steps.SESSION_END) {
    return <SessionEndFooter sessionID={sessionID} onNewSession={onNewSession} />;
  }
  if (currentStep !== Steps.DOCTOR_RECOMMENDATION) return null;

  // The last prompt follows the current search filter, so it changes with the specialty. The texts
  // also serve as React keys and therefore have to differ from each other.
  const prompts = [
    'I prefer doctors in Quezon City, Manila...',
    'Suggest doctors that accept [HMO]...',
    "Who's available tomorrow morning...",
    `Help me find ${getSpecialtyName(searchFilter)} doctors...`,
  ];
  // With "always", a tap on a prompt counts as a press even while the keyboard is open, instead of
  // being used up by closing it.
  return (
    <View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={styles.prompts}
      >
        {prompts.map((prompt) => (
          <Touchable key={prompt} onPress={() => onPromptPress(prompt)} style={styles.prompt}>
            <Text xClass={['Label1', 'textCenter']} numberOfLines={2}>
              {prompt}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * `isHelpful` is passed on to the feedback modal, and `title` is both the label and the React key.
 */
const feedbackOptions = [
  { title: 'YES', isHelpful: true, Icon: ThumbUp },
  { title: 'NO', isHelpful: false, Icon: ThumbDown },
];

/**
 * The session's ID travels as a route parameter, so the modal's answer stays tied to the
 * conversation that has just ended.
 */
function SessionEndFooter({ sessionID, onNewSession }: { sessionID: string; onNewSession: () => void }) {
  const navigation = useNavigation();
  return (
    <View style={styles.end}>
      <Text xClass="Body1">Was this helpful?</Text>
      <View style={styles.feedbackRow}>
        {feedbackOptions.map(({ title, isHelpful, Icon }) => (
          <Touchable
            key={title}
            onPress={() => navigation.navigate(ScreenNames.Feedback, { isHelpful, sessionID })}
            style={styles.feedbackButton}
          >
            <Icon aria-hidden width={18} height={18} color={Theme.Colors.brand.gray400} />
            <Text xClass="Button2">{title}</Text>
          </Touchable>
        ))}
      </View>
      <Button xClass="btn004Unselected" title="Start with a New Health Concern" onPress={onNewSession} />
    </View>
  );
}

/**
 * A radius of 18 is half of the feedback button's height of 36, which makes its ends round. Change
 * both together.
 */
const styles = StyleSheet.create({
  prompts: { gap: 12, paddingHorizontal: 12, paddingTop: 6 },
  prompt: {
    maxWidth: 200,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.Colors.brand.purple,
  },
  end: { alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  feedbackRow: { flexDirection: 'row', gap: 12 },
  feedbackButton: {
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
