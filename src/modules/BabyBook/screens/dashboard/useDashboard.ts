import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { refetchLists } from '@/modules/appointments/lists';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabyReport } from '@/modules/healthRecords/analytics/useBabyReport';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { useDashboardDataFetcher } from '@/modules/healthRecords/useDashboardDataFetcher';
import { _getValidTokens } from '@/modules/queueTokens/records/validTokens';

import { type DashboardParams, ScreenNames } from '../../routeNames';
import type { OnWidgetRender } from '../../widgets';
import { useDisposableMinMaxTimeout } from './useDisposableMinMaxTimeout';

type Navigation = NavigationProp<RouteParams, 'profile/dashboard'>;

const handOverDelay = 500;

export function useDashboard(params: DashboardParams) {
  const { selectedBabyToken: token } = useSelectedBaby();
  const { refresh, refreshing, lacksMilestones, lacksVaccines } = useDashboardDataFetcher();
  const [isFirstLoad, setFirstLoad] = useState(true);
  if (isFirstLoad && !refreshing) setFirstLoad(false);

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
    refresh();
    const record = _getValidTokens().find((held) => held.token === token);
    if (record) refetchLists(record);
  }

  return { token, isFirstLoad, refreshing, lacksMilestones, lacksVaccines, refresh, pull, onWidgetRender };
}

function useFeedbackHandOver({ feedbackValue, feedbackSource }: DashboardParams) {
  const navigation = useNavigation<Navigation>();
  const openForm = useEffectEvent(() => {
    navigation.navigate(ScreenNames.profileFeedbackForm, { feedbackValue, source: feedbackSource });
    navigation.setParams({ feedbackValue: undefined });
  });

  const isDue = useInFront() && feedbackValue != null;
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(() => openForm(), handOverDelay);
    return () => clearTimeout(timer);
  }, [isDue]);
}
