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

const statusLines = {
  available: 'Update available. Press to continue',
  none: 'App is up to date',
  failed: 'Please try again at a later time',
};

type Status = keyof typeof statusLines;

const check = (accountId: string) =>
  new Promise<Status>((answer) =>
    RemoteUpdaterCheck(accountId, {
      available: () => answer('available'),
      none: () => answer('none'),
      catch: () => answer('failed'),
    }),
  );

/** The app's version. A press looks for an update, the next one takes it. */
export function CodePushVersionChecker() {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const reloadFlags = useReloadFlags();
  const [status, setStatus] = useState<Status>();
  const [press, isBusy] = useAsyncAction(async () => {
    void reloadFlags();
    if (status === 'available') await RemoteUpdaterSync(true, accountId).catch(EMPTY_VALUES.emptyFunction);
    else setStatus(await check(accountId));
  });

  return (
    <Touchable onPress={() => press()} style={styles.row}>
      <View style={styles.words}>
        <Text xClass="Body2">Version</Text>
        <Text xClass="Body1">{getAppVersionString()}</Text>
        {status && <Text xClass="Label1">{statusLines[status]}</Text>}
      </View>
      {isBusy && <ActivityIndicator showLogo={false} size="small" />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8 },
  words: { flex: 1, gap: 6 },
});
