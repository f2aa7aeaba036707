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
  /** True if the phone's system is too old, so that an update of the app doesn't help. */
  permanent?: boolean;
  showSupportWarning?: boolean;
};

/** Replaces the whole app if this version of the app, or the phone's system, is too old. */
export function AppBlock({ permanent: isSystemTooOld = false, showSupportWarning = true }: Props) {
  const { top } = useSafeAreaInsets();
  // If a call is ringing, the patient can't answer it here.
  useEffect(stopRinging, []);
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
        {showSupportWarning && <SupportWarning compact={false} permanent={isSystemTooOld} />}
      </ScrollView>
      <SnackbarConsumer root position="top" />
    </SnackbarContextProvider>
  );
}

function stopRinging(): void {
  stopVibration();
  stopRingtone();
}

const styles = StyleSheet.create({
  statusBar: { backgroundColor: Theme.Colors.brand.error },
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.white },
  content: { flexGrow: 1, justifyContent: 'center', gap: Theme.Spacing.BASE, padding: Theme.Spacing.BASE },
});
