import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import { DummyDoctorAvatar } from '@/core/navigation/testCall';
import { BackButton } from '@/core/screen/BackButton';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { openSettings } from '@/platform/device/permissions';
import { Language } from '@/texts/Language';

import { addCallToList } from '../../ringing';

/** Asks for camera and microphone after a refusal. A test call has no patient record. */
export function DoctorIsCalling({ token }: { token?: string }) {
  const { doctor } = useDoctorAndPatient(token);
  const answered = useAppSelector(({ Call }) =>
    Call.calls.find((call) => call.token === token && call._STATUS === CALL_CONSTANTS.ACCEPTED),
  );
  useEffect(() => {
    // Nobody joins it like this, and the doctor's next try has to ring.
    if (answered) addCallToList(answered, CALL_CONSTANTS.ENDED);
  }, [answered]);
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
