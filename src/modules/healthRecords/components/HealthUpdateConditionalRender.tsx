import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { useHasElapsed } from '@/core/hooks/timers';
import { isOutage } from '@/core/requests/RequestFailure';

import type { FetchedQuestionnaire } from '../healthUpdate/schemas';
import { useQuestionnaireQuery } from '../healthUpdate/useQuestionnaireQuery';

type Props = {
  /** The token of the baby's patient record. */
  token?: string;
  /** The id of the appointment. If it is missing, the baby's latest questionnaire is used. */
  pqeid?: string;
  /** The heading is shown even without a questionnaire. */
  heading?: ReactNode;
  children: (questionnaire: { responseid: string; healthFormData: FetchedQuestionnaire }) => ReactNode;
};

const maxHeadingDelayMs = 3000;

type QuestionnaireQuery = ReturnType<typeof useQuestionnaireQuery>;

function isFirstResponsePending({ isLoaded, failure }: QuestionnaireQuery): boolean {
  if (isLoaded) return false;
  const isFirstAttempt = failure === undefined;
  // After an outage, `useQuestionnaireQuery` retries automatically.
  return isFirstAttempt || isOutage(failure);
}

/** Renders the heading. If the baby has a questionnaire, also renders the `children` prop. */
export function HealthUpdateConditionalRender({ token, pqeid: appointmentId, heading, children }: Props) {
  const questionnaireQuery = useQuestionnaireQuery({ token, pqeid: appointmentId });
  const { response: questionnaire, hasFailed } = questionnaireQuery;
  const isDelayOver = useHasElapsed(maxHeadingDelayMs);
  // Until the response arrives, the heading could wrongly say that the parents have nothing left to do.
  const shouldDelayHeading = isFirstResponsePending(questionnaireQuery) && !isDelayOver;
  if (heading && shouldDelayHeading) {
    return (
      <View style={styles.loadingArea}>
        <ActivityIndicator />
      </View>
    );
  }
  return (
    <>
      {heading}
      {hasFailed && <LoadErrorLine contentName="The doctor's questions" onRetry={questionnaireQuery.refresh} />}
      {questionnaire && children({ responseid: questionnaire.responseid, healthFormData: questionnaire })}
    </>
  );
}

const styles = StyleSheet.create({
  /** About as high as the loaded content, so that the buttons below don't move. */
  loadingArea: { justifyContent: 'center', minHeight: 350 },
});
