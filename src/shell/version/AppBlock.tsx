import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { SupportWarning } from '@/core/support/SupportWarning';
import { openStore } from '@/core/version/versionCheck';
import { getAppVersionString } from '@/core/version/versions';
import { stopRingtone, stopVibration } from '@/platform/call/sound';

type Props = {
  /** No version of the app runs on this phone any more. */
  permanent?: boolean;
  showSupportWarning?: boolean;
};

/** Stands in place of the whole app once this build, or the phone's system, is too old for it. */
export function AppBlock({ permanent = false, showSupportWarning = true }: Props) {
  const { top } = useSafeAreaInsets();
  useEffect(silenceCall, []);
  return (
    <SnackbarContextProvider>
      <StatusBar style="light" />
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
        <Text xClass={['Headline3', 'textCenter']} role="heading">
          Update Required
        </Text>
        <View>
          <Text xClass={['Body1', 'textCenter']}>Support for this version of the app has ended.</Text>
          <Text xClass={['Body1', 'textCenter']}>
            Please update your app by downloading the latest version from the app store.
          </Text>
        </View>
        <Button xClass="primary" title="Update to a new version" onPress={openStore} />
        <Text xClass={['Body3', 'textCenter']}>Current Version: {getAppVersionString()}</Text>
        {showSupportWarning && <SupportWarning compact={false} permanent={permanent} />}
      </ScrollView>
      <SnackbarConsumer root position="top" />
    </SnackbarContextProvider>
  );
}

/** A call that was ringing can no longer be answered. */
function silenceCall(): void {
  stopVibration();
  stopRingtone();
}

const styles = StyleSheet.create({
  statusBar: { backgroundColor: Theme.Colors.brand.error },
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.white },
  content: { flexGrow: 1, justifyContent: 'center', gap: Theme.Spacing.BASE, padding: Theme.Spacing.BASE },
});
