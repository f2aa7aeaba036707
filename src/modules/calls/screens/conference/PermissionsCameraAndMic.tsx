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
  /** In place of the plain request to open the settings. */
  deniedComponent?: ReactNode;
  onGranted?: () => void;
  children: ReactNode;
};

/** Shows the call once camera and microphone may be used. After a refusal it looks again at each return to the app. */
export function PermissionsCameraAndMic({ deniedComponent = <Refusal />, onGranted, children }: Props) {
  const [status, setStatus] = useState<'REQUESTING' | 'DENIED' | 'GRANTED'>('REQUESTING');
  const deny = useEffectEvent(() => setStatus((known) => (known === 'GRANTED' ? known : 'DENIED')));
  useEffect(() => {
    getCameraAndMicPermissions().then(
      () => setStatus('GRANTED'),
      () => deny(),
    );
  }, []);
  useOnForeground(async () => {
    if (await getCameraAndMicPermissionsStatusBool().catch(() => false)) setStatus('GRANTED');
  });

  const begin = useEffectEvent(() => onGranted?.());
  useEffect(() => {
    if (status !== 'GRANTED') return;
    begin();
    // For a headset; the call doesn't wait for the answer.
    getBluetoothPermission().catch(() => {});
  }, [status]);

  if (status === 'REQUESTING') return <ActivityLoaderScreen />;
  return status === 'GRANTED' ? children : deniedComponent;
}

const Refusal = () => (
  <View style={styles.page}>
    <Text xClass={['dark', 'textCenter']} style={styles.reason}>
      Please go to your settings and enable camera and microphone for teleconsultations.
    </Text>
    <Button xClass="btn004Blue" title="Open Settings" onPress={openSettings} />
    <BackButton
      customButton={(goBack) => (
        <Touchable onPress={goBack} style={styles.back}>
          <Text xClass="Button2">Go Back</Text>
        </Touchable>
      )}
    />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  reason: { maxWidth: '70%', marginBottom: 20 },
  back: { marginTop: 10, paddingVertical: 20 },
});
