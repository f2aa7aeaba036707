import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { GetAccessToken } from '@/core/requests/account';
import { useValidRecord } from '@/modules/accounts/validRecord';

/** The account's entry for a call's patient record. The screen of a real call closes without one. */
export function useCallRecord(token: string, testMode: boolean, isWhole = true) {
  const found = useValidRecord(token);
  const record = isWhole ? found : undefined;
  const navigation = useNavigation();
  const { key } = useRoute();
  const isLost = !record && !testMode;
  useEffect(() => {
    if (!isLost || !GetAccessToken()) return;
    logCrash('CONFERENCE', 'NO TOKEN__useCallRecord')();
    // With whatever lies above it.
    navigation.dispatch((state) => {
      const index = Math.max(0, state.routes.findIndex((route) => route.key === key) - 1);
      return CommonActions.reset({ ...state, index, routes: state.routes.slice(0, index + 1) });
    });
  }, [isLost, navigation, key]);
  return record;
}
