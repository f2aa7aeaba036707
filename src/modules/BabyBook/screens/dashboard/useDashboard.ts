import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useHasElapsed, useTimeout } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { refetchAppointments } from '@/modules/appointments/lists';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useStoreBabyForAnalytics } from '@/modules/healthRecords/analytics/useBabyReport';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { useDashboardDataFetcher } from '@/modules/healthRecords/useDashboardDataFetcher';
import { useQueryAfterTransitions } from '@/modules/healthRecords/useQueryAfterTransitions';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

import { type DashboardParams, ScreenNames } from '../../routeNames';
import type { OnWidgetRender } from '../../widgets';
import { useDisposableMinMaxTimeout } from './useDisposableMinMaxTimeout';

type Navigation = NavigationProp<RouteParams, 'profile/dashboard'>;

const openFormDelayMs = 500;
/** After this time, the dashboard replaces its spinner with the cards, even if some data hasn't loaded yet. */
const maxFirstLoadMs = 1500;

export function useDashboard(params: DashboardParams) {
  const { selectedBabyToken: token } = useSelectedBaby();
  const patientRecord = usePatientRecord(token);
  // Fetch the patient record (the baby's data at one doctor), because the clinic may have merged it into another record
  // or corrected the baby's birthday.
  const recordQuery = useQueryAfterTransitions(() => verifyAndGetTokenDetails(patientRecord), [patientRecord], {
    enabled: !!patientRecord,
  });
  const dataFetcher = useDashboardDataFetcher();
  const { milestones: milestonesQuery, vaccines: vaccinesQuery, vaccineSummary } = dataFetcher;

  const [isFirstLoad, setIsFirstLoad] = useState(true);
  const hasWaitedLong = useHasElapsed(maxFirstLoadMs);
  if (isFirstLoad && (hasWaitedLong || !dataFetcher.refreshing)) setIsFirstLoad(false);

  useStoreBabyForAnalytics();
  useOpenFeedbackForm(params);

  const { storeWidgetData, generateAnalyticsParams } = useBabyBookAnalytics();
  // The event contains the data that the dashboard's widgets pass to `onWidgetRender`, so wait for this data.
  const { resettableTimeout } = useDisposableMinMaxTimeout(() =>
    babyBookEventLogger('babybook_dashboard', { ...generateAnalyticsParams(), source: params.source }),
  );
  const onWidgetRender: OnWidgetRender = useCallback(
    (name, data) => {
      storeWidgetData(name, data);
      resettableTimeout();
    },
    [storeWidgetData, resettableTimeout],
  );

  function refresh() {
    dataFetcher.refreshAfterPull();
    recordQuery.refreshAfterPull();
    if (patientRecord) refetchAppointments(patientRecord);
  }

  return {
    token,
    isFirstLoad,
    refresh,
    // During the first load, each card shows its own spinner, so the pull-to-refresh spinner stays hidden.
    isRefreshing: dataFetcher.refreshing && vaccinesQuery.isLoaded,
    vaccineSummary,
    isLoadingVaccines: vaccinesQuery.isWaiting,
    areVaccinesOutdated: !vaccinesQuery.isFresh,
    hasMilestonesError: milestonesQuery.hasFailed,
    retryMilestones: milestonesQuery.refresh,
    onWidgetRender,
  };
}

/** Opens the feedback form if the user has selected a score in the feedback prompt. */
function useOpenFeedbackForm({ feedbackValue, feedbackSource }: DashboardParams) {
  const navigation = useNavigation<Navigation>();
  const isFocused = useIsFocused();
  const shouldOpenForm = isFocused && feedbackValue != null;
  function openFeedbackForm() {
    navigation.navigate(ScreenNames.profileFeedbackForm, { feedbackValue, source: feedbackSource });
    // Remove the score from the route params. Otherwise the form would open again when the user returns to the
    // dashboard.
    navigation.setParams({ feedbackValue: undefined });
  }
  useTimeout(openFormDelayMs, openFeedbackForm, shouldOpenForm);
}
