import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useHasElapsed, useTimeout } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { refetchAppointments } from '@/modules/appointments/lists';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabyReport } from '@/modules/healthRecords/analytics/useBabyReport';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';
import { useDashboardDataFetcher } from '@/modules/healthRecords/useDashboardDataFetcher';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

import { type DashboardParams, ScreenNames } from '../../routeNames';
import type { OnWidgetRender } from '../../widgets';
import { useDisposableMinMaxTimeout } from './useDisposableMinMaxTimeout';

type Navigation = NavigationProp<RouteParams, 'profile/dashboard'>;

const handOverDelay = 500;
/** One late answer doesn't hold back what the other cards know. */
const longestFirstLoad = 1500;

export function useDashboard(params: DashboardParams) {
  const { selectedBabyToken: token } = useSelectedBaby();
  const record = useValidRecord(token);
  // The clinic may have merged the record, to which all that is noted from here on goes, or corrected the birthday.
  const details = useBabyRead(() => verifyAndGetTokenDetails(record), [record], { enabled: !!record });
  const { pull: pullData, refreshing, milestones, vaccines, vaccineSummary } = useDashboardDataFetcher();
  const [isFirstLoad, setFirstLoad] = useState(true);
  const isLate = useHasElapsed(longestFirstLoad);
  if (isFirstLoad && (isLate || !refreshing)) setFirstLoad(false);

  useBabyReport();
  useFeedbackHandOver(params);

  const { storeWidgetData, generateAnalyticsParams } = useBabyBookAnalytics();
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

  function pull() {
    pullData();
    details.pull();
    if (record) refetchAppointments(record);
  }

  return {
    ...{ token, isFirstLoad, pull, vaccineSummary, onWidgetRender },
    // While a child's data comes for the first time, each card says for itself that it waits.
    refreshing: refreshing && vaccines.isLoaded,
    awaitsVaccines: vaccines.isWaiting,
    lacksVaccines: !vaccines.isFresh,
    lacksMilestones: milestones.hasFailed,
    retryMilestones: milestones.refresh,
  };
}

function useFeedbackHandOver({ feedbackValue, feedbackSource }: DashboardParams) {
  const navigation = useNavigation<Navigation>();
  const isDue = useIsFocused() && feedbackValue != null;
  function openForm() {
    navigation.navigate(ScreenNames.profileFeedbackForm, { feedbackValue, source: feedbackSource });
    navigation.setParams({ feedbackValue: undefined });
  }
  useTimeout(handOverDelay, openForm, isDue);
}
