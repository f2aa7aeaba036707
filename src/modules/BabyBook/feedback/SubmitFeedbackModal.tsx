import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { ScreenNames } from '../routeNames';
import { FeedbackScoreSelector } from './FeedbackScoreSelector';

/**
 * Asks how likely the user is to recommend the baby book. Passes the score to the dashboard, which then opens the
 * feedback form. The option `source` names the screen that shows this modal, for analytics events.
 */
export const feedbackScoreModal: ModalSettings = {
  name: 'Modal_BabyBook_SubmitFeedback',
  component: SubmitFeedbackModal,
};

function SubmitFeedbackModal({ modal }: ModalContentProps) {
  const navigation = useNavigation();
  const hasSelectedRef = useRef(false);

  function handleSelect(score: number) {
    // The scores can still be pressed while the modal closes.
    if (hasSelectedRef.current) return;
    hasSelectedRef.current = true;
    modal.close();
    // The dashboard opens the feedback form with this score, and the form sends it.
    const params = { feedbackValue: score, feedbackSource: modal.options.source };
    navigation.navigate(ScreenNames.profileDashboard, params, { pop: true, merge: true });
  }

  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title3', 'textCenter']} style={styles.title}>
        How likely are you to recommend Baby Book to other parents?
      </Text>
      <FeedbackScoreSelector startLabel="Not Likely" endLabel="Very Likely" onOptionPressed={handleSelect} />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({ title: { marginBottom: 20 } });
