/*
 * Shows one past consultation as a scrollable list of sections, after loading its details by the
 * route's params. The consultation and the questionnaire are separate queries, so the sections can
 * appear before the questionnaire has arrived. Two hooks at the end run effects beside the
 * rendering: one shows a feedback prompt, the other logs the screen view.
 */
import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useQuestionnaireQuery } from '@/modules/healthRecords/healthUpdate/useQuestionnaireQuery';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useFeedbackPrompt } from '../../feedback/useFeedbackPrompt';
import { useConsultationDetails } from '../useConsultationDetails';
import { ConsultationSummarySection } from './ConsultationSummarySection';
import {
  AttachedFilesSection,
  GrowthMeasurementsSection,
  HealthLogSection,
  ImmunizationRecordSection,
} from './sections';

/** Shows a past consultation of the baby with the route's `token`. This baby isn't always the selected one. */
export function LastConsultationSummary({ route: { params } }: ScreenProps<'profile/lastconsultation/summary'>) {
  // The route may come without params. Empty strings then stand in for the ids, because the
  // sections expect strings.
  const { token = '', pqeid: queueEntryId = '', source: analyticsSource } = params ?? {};
  // These values select one of three views: busy without a consultation shows the loading screen,
  // neither busy nor loaded shows the error with a retry, and a consultation shows the sections.
  // If a consultation is present while the query is busy, the sections stay and only the pull
  // indicator spins.
  const { value: consultation, isBusy, isConsultationYesterday, refresh } = useConsultationDetails(params);
  const questionnaireQuery = useQuestionnaireQuery({ pqeid: queueEntryId });
  useFeedbackPromptWhen(isConsultationYesterday);
  useLogScreenView(consultation, analyticsSource);

  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title="Summary"
      showLoading={!consultation && isBusy}
      loadingScreenType="inner"
    >
      {!consultation && !isBusy && <LoadingOrError contentName="The consultation" hasFailed onRetry={refresh} />}
      {consultation && (
        <ScrollView
          refreshControl={<RefreshControl refreshing={isBusy} onRefresh={() => void refresh()} />}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.sections}
        >
          <ConsultationSummarySection token={token} visitDetails={consultation} />
          <GrowthMeasurementsSection
            token={token}
            vitalsSet={consultation.latestvitals}
            appointmentDate={consultation.date}
          />
          <HealthLogSection token={token} questionnaireQuery={questionnaireQuery} />
          <ImmunizationRecordSection token={token} data={consultation.immunizations} />
          <AttachedFilesSection token={token} pqeid={queueEntryId} files={consultation.files} />
        </ScrollView>
      )}
    </PlainScreen>
  );
}

/**
 * Both conditions can turn true after the first render, for example once the consultation has
 * loaded, so the effect waits for their combination.
 */
function useFeedbackPromptWhen(condition: boolean) {
  const { isDue, showPrompt } = useFeedbackPrompt('CONSULTATION_SUMMARY', 'modaltrigger_consultationsummary');
  const shouldShowPrompt = condition && isDue;
  // The effect event calls the latest `showPrompt` without making it a dependency. Otherwise a new
  // function after a rerender would show the prompt again.
  const showPromptNow = useEffectEvent(showPrompt);
  useEffect(() => {
    if (shouldShowPrompt) showPromptNow();
  }, [shouldShowPrompt]);
}

/**
 * Logs nothing until the consultation is there. The effect depends on the date and the counts
 * rather than on the consultation object, so a refreshed object with equal values doesn't by
 * itself log another view, but a file count that goes from 2 to 3 does.
 */
function useLogScreenView(consultation: PastConsultation | undefined, analyticsSource?: string) {
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();
  const isLoaded = !!consultation;
  const consultationDate = consultation?.date;
  const fileCount = consultation?.files.length;
  const vaccineCount = consultation?.immunizations.length;
  useEffect(() => {
    if (!isLoaded) return;
    const commonParams = generateAnalyticsApptsParams();
    // For example, "appt:2d" if the baby's current appointment is in two days.
    const appointmentDateText = commonParams.date;
    // `date` must follow the spread, because it replaces the common date with a longer text that
    // starts with it. With two files and one vaccine, the status is "numFiles:2;numVaccines:1".
    babyBookEventLogger('consult_summary', {
      ...commonParams,
      date: `${appointmentDateText};apptD:${consultationDate}`,
      status: `numFiles:${fileCount};numVaccines:${vaccineCount}`,
      source: analyticsSource,
    });
  }, [generateAnalyticsApptsParams, isLoaded, consultationDate, fileCount, vaccineCount, analyticsSource]);
}

const styles = StyleSheet.create({ sections: { gap: 24, padding: 20 } });
