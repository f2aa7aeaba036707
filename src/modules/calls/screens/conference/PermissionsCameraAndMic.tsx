/*
 * Holds back its children until camera and microphone are granted, and shows a loader or a
 * fallback until then. One status drives everything: the request on mount settles it, a check on
 * each return to the foreground can still raise it to granted, and an effect reacts to the grant
 * by telling the parent and asking for Bluetooth. Nothing moves the status away from granted, so
 * the children stay once they are shown.
 */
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
  deniedComponent?: ReactNode;
  onGranted?: () => void;
  children: ReactNode;
};

/** Renders its children when the patient has granted access to camera and microphone. */
export function PermissionsCameraAndMic({ deniedComponent = <PermissionsDenied />, onGranted, children }: Props) {
  const [permissionStatus, setPermissionStatus] = useState<'REQUESTING' | 'DENIED' | 'GRANTED'>('REQUESTING');
  useEffect(() => {
    const handleDenial = () =>
      setPermissionStatus((currentStatus) => {
        // The patient may have granted access in the phone's settings before this request failed.
        if (currentStatus === 'GRANTED') return 'GRANTED';
        return 'DENIED';
      });
    // The denial handler is the second argument of `then`, so it runs only when the request itself
    // rejects.
    getCameraAndMicPermissions().then(() => setPermissionStatus('GRANTED'), handleDenial);
  }, []);
  // The patient may have granted access in the phone's settings.
  useOnForeground(async () => {
    // A failed check counts as not granted and leaves the status alone, so an open request keeps
    // its loader and a denial keeps its fallback.
    const isGranted = await getCameraAndMicPermissionsStatusBool().catch(() => false);
    if (isGranted) setPermissionStatus('GRANTED');
  });

  // Reads the latest `onGranted` without making it a dependency. Otherwise a parent that passes a
  // new function on each render would trigger the effect again.
  const handleGranted = useEffectEvent(() => onGranted?.());
  useEffect(() => {
    if (permissionStatus !== 'GRANTED') return;
    handleGranted();
    // Bluetooth is only needed for headsets, so the call doesn't wait for this permission.
    getBluetoothPermission().catch(() => {});
  }, [permissionStatus]);

  if (permissionStatus === 'REQUESTING') return <ActivityLoaderScreen />;
  // The children mount in the same commit that starts the effect above, so their own effects run
  // before `onGranted`.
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
