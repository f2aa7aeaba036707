import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useOnForeground } from '@/core/hooks/appState';
import {
  getBluetoothPermission,
  getCameraAndMicPermissions,
  getCameraAndMicPermissionsStatusBool,
} from '@/core/permissions';
import { BackButton } from '@/core/screen/BackButton';
import { openSettings } from '@/platform/device/permissions';

type Props = {
  /** Shown if the patient denies access. The default is a message with a button for the phone's settings. */
  deniedComponent?: ReactNode;
  onGranted?: () => void;
  children: ReactNode;
};

/**
 * Requests access to camera and microphone, and renders its children once both are granted. If the patient denies
 * access, checks again each time the app returns to the foreground.
 */
export function PermissionsCameraAndMic({ deniedComponent = <PermissionsDenied />, onGranted, children }: Props) {
  const [permissionStatus, setPermissionStatus] = useState<'REQUESTING' | 'DENIED' | 'GRANTED'>('REQUESTING');
  useEffect(() => {
    // The check below may already have set "GRANTED". This status is final, so a denial doesn't replace it.
    const handleDenial = () =>
      setPermissionStatus((currentStatus) => (currentStatus === 'GRANTED' ? 'GRANTED' : 'DENIED'));
    getCameraAndMicPermissions().then(() => setPermissionStatus('GRANTED'), handleDenial);
  }, []);
  // The patient may have granted access in the phone's settings.
  useOnForeground(async () => {
    const isGranted = await getCameraAndMicPermissionsStatusBool().catch(() => false);
    if (isGranted) setPermissionStatus('GRANTED');
  });

  const handleGranted = useEffectEvent(() => onGranted?.());
  useEffect(() => {
    if (permissionStatus !== 'GRANTED') return;
    handleGranted();
    // Bluetooth is only needed for headsets, so the call doesn't wait for this permission.
    getBluetoothPermission().catch(() => {});
  }, [permissionStatus]);

  if (permissionStatus === 'REQUESTING') return <ActivityLoaderScreen />;
  return permissionStatus === 'GRANTED' ? children : deniedComponent;
}

const PermissionsDenied = () => (
  <View style={styles.page}>
    <Text xClass={['dark', 'textCenter']} style={styles.explanation}>
      Please go to your settings and enable camera and microphone for teleconsultations.
    </Text>
    <Button xClass="btn004Blue" title="Open Settings" onPress={openSettings} />
    <BackButton
      customButton={(goBack) => (
        <Touchable onPress={goBack} style={styles.backButton}>
          <Text xClass="Button2">Go Back</Text>
        </Touchable>
      )}
    />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  explanation: { maxWidth: '70%', marginBottom: 20 },
  backButton: { marginTop: 10, paddingVertical: 20 },
});
