import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useHealthResponse } from '@/modules/healthRecords/healthUpdate/useHealthResponse';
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

/** One finished visit. All of it is the route's baby's, whichever is selected meanwhile. */
export function LastConsultationSummary({ route: { params } }: ScreenProps<'profile/lastconsultation/summary'>) {
  const { token = '', pqeid = '', source } = params ?? {};
  const { value: visit, isBusy, isConsultationYesterday, refresh } = useConsultationDetails(params);
  const questions = useHealthResponse({ pqeid });
  usePromptWhen(isConsultationYesterday);
  useSummaryEvent(visit, source);

  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title="Summary"
      showLoading={!visit && isBusy}
      loadingScreenType="inner"
    >
      {!visit && !isBusy && <LoadingOrError contentName="The consultation" hasFailed onRetry={refresh} />}
      {visit && (
        <ScrollView
          refreshControl={<RefreshControl refreshing={isBusy} onRefresh={() => void refresh()} />}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.sections}
        >
          <ConsultationSummarySection token={token} visitDetails={visit} />
          <GrowthMeasurementsSection token={token} vitalsSet={visit.latestvitals} appointmentDate={visit.date} />
          <HealthLogSection token={token} questions={questions} />
          <ImmunizationRecordSection token={token} data={visit.immunizations} />
          <AttachedFilesSection token={token} pqeid={pqeid} files={visit.files} />
        </ScrollView>
      )}
    </PlainScreen>
  );
}

function usePromptWhen(isTime: boolean) {
  const { isDue, prompt } = useFeedbackPrompt('CONSULTATION_SUMMARY', 'modaltrigger_consultationsummary');
  const asks = isTime && isDue;
  const ask = useEffectEvent(prompt);
  useEffect(() => {
    if (asks) ask();
  }, [asks]);
}

function useSummaryEvent(visit: PastConsultation | undefined, source?: string) {
  const { generateAnalyticsApptsParams } = useBabyBookAnalytics();
  const date = visit?.date;
  const status = visit && `numFiles:${visit.files.length};numVaccines:${visit.immunizations.length}`;
  useEffect(() => {
    if (!status) return;
    const common = generateAnalyticsApptsParams();
    babyBookEventLogger('consult_summary', { ...common, date: `${common.date};apptD:${date}`, status, source });
  }, [generateAnalyticsApptsParams, date, status, source]);
}

const styles = StyleSheet.create({ sections: { gap: 24, padding: 20 } });
