import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';

import { getTokenAppointments } from '@/modules/appointments/lists';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabyReport } from '@/modules/healthRecords/analytics/useBabyReport';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { useBabies } from '@/modules/healthRecords/babies/useBabies';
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
  const isSwitching = useNamedBaby(params.babyToken, token);
  const { refresh, refreshing } = useDashboardDataFetcher();
  const [isFirstLoad, setFirstLoad] = useState(true);
  if (isFirstLoad && !refreshing && !isSwitching) setFirstLoad(false);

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
    if (record) getTokenAppointments(record);
  }

  return { token, isFirstLoad, refreshing, refresh, pull, onWidgetRender };
}

/** Selects the baby that a notification or a chat names. True until that has happened. */
function useNamedBaby(babyToken: string | undefined, selectedToken: string): boolean {
  const navigation = useNavigation<Navigation>();
  const id = useBabies().babiesObj[babyToken ?? '']?.id;

  useLayoutEffect(() => {
    if (id) selectBaby(id);
  }, [id]);

  // Once the parent has chosen another baby, the next notification for the named one has to count as new.
  const isOther = !!id && babyToken !== selectedToken;
  useEffect(() => {
    if (isOther && !isSelectedBaby(babyToken ?? '')) navigation.setParams({ babyToken: undefined });
  }, [isOther, babyToken, navigation]);

  return isOther;
}

function useFeedbackHandOver({ feedbackValue, feedbackSource }: DashboardParams) {
  const navigation = useNavigation<Navigation>();
  const openForm = useEffectEvent(() => {
    navigation.navigate(ScreenNames.profileFeedbackForm, { feedbackValue, source: feedbackSource });
    navigation.setParams({ feedbackValue: undefined });
  });

  useEffect(() => {
    if (feedbackValue == null) return;
    const timer = setTimeout(() => openForm(), handOverDelay);
    return () => clearTimeout(timer);
  }, [feedbackValue]);
}
