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

/** Renders the children if the baby has a questionnaire. */
export function HealthUpdateConditionalRender({ token, pqeid: appointmentId, heading, children }: Props) {
  const questionnaireQuery = useQuestionnaireQuery({ token, pqeid: appointmentId });
  const { response: questionnaire, isLoaded, failure, hasFailed, refresh } = questionnaireQuery;
  const isDelayOver = useHasElapsed(maxHeadingDelayMs);
  // After an outage, `useQuestionnaireQuery` retries, so the questionnaire can still arrive.
  const canStillArrive = !isLoaded && (failure === undefined || isOutage(failure));
  // The heading can say that the parents have nothing left to do. So first find out whether there is a questionnaire.
  const shouldDelayHeading = heading && canStillArrive && !isDelayOver;
  if (shouldDelayHeading) {
    return (
      <View style={styles.loadingArea}>
        <ActivityIndicator />
      </View>
    );
  }
  return (
    <>
      {heading}
      {hasFailed && <LoadErrorLine contentName="The doctor's questions" onRetry={refresh} />}
      {questionnaire && children({ responseid: questionnaire.responseid, healthFormData: questionnaire })}
    </>
  );
}

const styles = StyleSheet.create({
  /** About as high as the loaded content, so that the buttons below don't move. */
  loadingArea: { justifyContent: 'center', minHeight: 350 },
});
