import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useReloadFlags } from '@/core/flags/useReloadFlags';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useAppSelector } from '@/core/store/useAppSelector';
import { EMPTY_VALUES } from '@/core/values';
import { getAppVersionString } from '@/core/version/versions';
import { RemoteUpdaterCheck, RemoteUpdaterSync } from '@/platform/releases/updates';

const statusTexts = {
  available: 'Update available. Press to continue',
  none: 'App is up to date',
  failed: 'Please try again at a later time',
};

type UpdateStatus = keyof typeof statusTexts;

const checkForUpdate = (accountId: string) =>
  new Promise<UpdateStatus>((resolve) =>
    RemoteUpdaterCheck(accountId, {
      available: () => resolve('available'),
      none: () => resolve('none'),
      catch: () => resolve('failed'),
    }),
  );

/**
 * Shows the app's version. A press reloads the feature flags and checks for an update. The next press installs the
 * update.
 */
export function CodePushVersionChecker() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const reloadFeatureFlags = useReloadFlags();
  const [updateStatus, setUpdateStatus] = useState<UpdateStatus>();
  const [handlePress, isBusy] = useAsyncAction(async () => {
    void reloadFeatureFlags();
    if (updateStatus === 'available') {
      const mustRestart = true;
      await RemoteUpdaterSync(mustRestart, accountId).catch(EMPTY_VALUES.emptyFunction);
      return;
    }
    const newStatus = await checkForUpdate(accountId);
    setUpdateStatus(newStatus);
  });

  return (
    <Touchable onPress={() => handlePress()} style={styles.row}>
      <View style={styles.texts}>
        <Text xClass="Body2">Version</Text>
        <Text xClass="Body1">{getAppVersionString()}</Text>
        {updateStatus && <Text xClass="Label1">{statusTexts[updateStatus]}</Text>}
      </View>
      {isBusy && <ActivityIndicator showLogo={false} size="small" />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  texts: { flex: 1, gap: 6 },
});
