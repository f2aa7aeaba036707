import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { ScreenNames } from '../routeNames';
import { FeedbackScoreSelector } from './FeedbackScoreSelector';

/** Takes the option `source`. The score travels through the dashboard, which opens the form. */
export const feedbackScoreModal: ModalSettings = {
  name: 'Modal_BabyBook_SubmitFeedback',
  component: SubmitFeedbackModal,
};

function SubmitFeedbackModal({ modal }: ModalContentProps) {
  const navigation = useNavigation();
  const isAnswered = useRef(false);

  function handOn(feedbackValue: number) {
    if (isAnswered.current) return;
    isAnswered.current = true;
    modal.close();
    const answer = { feedbackValue, feedbackSource: modal.options.source };
    navigation.navigate(ScreenNames.profileDashboard, answer, { pop: true, merge: true });
  }

  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title3', 'textCenter']} style={styles.title}>
        How likely are you to recommend Baby Book to other parents?
      </Text>
      <FeedbackScoreSelector startLabel="Not Likely" endLabel="Very Likely" onOptionPressed={handOn} />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({ title: { marginBottom: 20 } });
