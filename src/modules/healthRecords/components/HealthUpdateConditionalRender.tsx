import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { useHasElapsed } from '@/core/hooks/timers';
import { isOutage } from '@/core/requests/RequestFailure';

import type { HealthResponse } from '../healthUpdate/schemas';
import { useHealthResponse } from '../healthUpdate/useHealthResponse';

type Props = {
  token?: string;
  pqeid?: string;
  /** Stands above. It may say that all is set, so the questions have a moment to come first. */
  heading?: ReactNode;
  children: (found: { responseid: string; healthFormData: HealthResponse }) => ReactNode;
};

/** In milliseconds. */
const moment = 3000;

/** Draws its content if the appointment has a questionnaire; without a `pqeid`, the baby's latest. */
export function HealthUpdateConditionalRender({ token, pqeid, heading, children }: Props) {
  const { response, isLoaded, failure, hasFailed, refresh } = useHealthResponse({ token, pqeid });
  const isLate = useHasElapsed(moment);
  if (heading && !isLoaded && !isLate && isOutage(failure)) {
    return (
      <View style={styles.questions}>
        <ActivityIndicator />
      </View>
    );
  }
  return (
    <>
      {heading}
      {hasFailed && <LoadErrorLine contentName="The doctor's questions" onRetry={refresh} />}
      {response && children({ responseid: response.responseid, healthFormData: response })}
    </>
  );
}

const styles = StyleSheet.create({
  /** As high as the heading and most questionnaires' panel, so that the buttons below stay where they are. */
  questions: { justifyContent: 'center', minHeight: 350 },
});
