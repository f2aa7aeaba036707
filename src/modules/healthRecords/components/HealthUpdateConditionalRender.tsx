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
  /** Shown above the children, and also without them. */
  heading?: ReactNode;
  children: (questionnaire: { responseid: string; healthFormData: FetchedQuestionnaire }) => ReactNode;
};

/** After this time, the heading is shown even if the questionnaire hasn't loaded yet. */
const maxHeadingDelayMs = 3000;

/** Renders the heading. If there is a questionnaire, also renders the children below the heading. */
export function HealthUpdateConditionalRender({ token, pqeid: appointmentId, heading, children }: Props) {
  const questionnaireQuery = useQuestionnaireQuery({ token, pqeid: appointmentId });
  const { response: questionnaire, isLoaded, failure, hasFailed, refresh } = questionnaireQuery;
  const hasWaitedLong = useHasElapsed(maxHeadingDelayMs);
  // After an outage, `useQuestionnaireQuery` retries, so the questionnaire can still arrive.
  const canStillArrive = !isLoaded && (failure === undefined || isOutage(failure));
  // The heading may say that nothing is left to do. Don't show it shortly before a questionnaire appears.
  const shouldDelayHeading = heading && canStillArrive && !hasWaitedLong;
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
  /** About as high as the heading and the questionnaire, so that the buttons below don't move when the spinner ends. */
  loadingArea: { justifyContent: 'center', minHeight: 350 },
});
