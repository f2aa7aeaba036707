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
  /** The id of the appointment. If it is missing, the latest questionnaire of the baby is used. */
  pqeid?: string;
  /**
   * Rendered above the children. Some headings say that the patient has nothing left to do, which is wrong if there is
   * a questionnaire. So a spinner replaces the heading until the questionnaire has loaded.
   */
  heading?: ReactNode;
  children: (questionnaire: { responseid: string; healthFormData: HealthResponse }) => ReactNode;
};

/** After this time, the heading is shown even if the questionnaire hasn't loaded yet. */
const maxHeadingDelayMs = 3000;

/** Renders the children if there is a questionnaire. */
export function HealthUpdateConditionalRender({ token, pqeid: appointmentId, heading, children }: Props) {
  const { response, isLoaded, failure, hasFailed, refresh } = useHealthResponse({ token, pqeid: appointmentId });
  const hasWaitedLong = useHasElapsed(maxHeadingDelayMs);
  // After an outage, `useHealthResponse` retries the request, so only a rejection by the back end ends the loading.
  const isRejected = failure !== undefined && !isOutage(failure);
  const canShowHeading = isLoaded || isRejected || hasWaitedLong;
  if (heading && !canShowHeading) {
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
      {response && children({ responseid: response.responseid, healthFormData: response })}
    </>
  );
}

const styles = StyleSheet.create({
  /** About as high as the heading and the questionnaire, so that the buttons below don't move when the spinner ends. */
  loadingArea: { justifyContent: 'center', minHeight: 350 },
});
