import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useForeground } from '@/core/hooks/useForeground';
import { DummyDoctorAvatar } from '@/core/navigation/testCall';
import {
  getBluetoothPermission,
  getCameraAndMicPermissions,
  getCameraAndMicPermissionsStatusBool,
} from '@/core/permissions';
import { BackButton } from '@/core/screen/BackButton';
import { useRecordPeople } from '@/modules/queueTokens/useRecordPeople';
import { openSettings } from '@/platform/permissions';
import { Language } from '@/texts/Language';

type Props = {
  /** The patient record of the call; a test call has none. */
  token?: string;
  onGranted?: () => void;
  children: ReactNode;
};

/** Shows the call once camera and microphone may be used. After a refusal it looks again at each return to the app. */
export function PermissionsCameraAndMic({ token, onGranted, children }: Props) {
  const [status, setStatus] = useState<'REQUESTING' | 'DENIED' | 'GRANTED'>('REQUESTING');
  const deny = useEffectEvent(() => setStatus((known) => (known === 'GRANTED' ? known : 'DENIED')));
  useEffect(() => {
    getCameraAndMicPermissions().then(
      () => setStatus('GRANTED'),
      () => deny(),
    );
  }, []);
  useForeground(async () => {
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
  return status === 'GRANTED' ? children : <Refusal token={token} />;
}

function Refusal({ token }: { token?: string }) {
  const { doctor } = useRecordPeople(token);
  // Without its title, which the sentence has.
  const name = doctor?.name;
  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.panel}>
        <View style={styles.close}>
          <BackButton button="close" />
        </View>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {name ? Language.get('txt903', { strings: [name] }) : `${DummyDoctorAvatar.name} is trying to call you`}
        </Text>
        <Text xClass={['Body1', 'gray400', 'textCenter']} style={styles.reason}>
          {Language.get('txt904')}
        </Text>
        <Button xClass="btn004Blue" title={Language.get('txt905')} onPress={openSettings} />
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  panel: { alignItems: 'center', margin: 20, padding: 20, paddingTop: 0, borderRadius: 15, backgroundColor: 'white' },
  close: { alignSelf: 'flex-end' },
  reason: { marginTop: 5, marginBottom: 10 },
});
