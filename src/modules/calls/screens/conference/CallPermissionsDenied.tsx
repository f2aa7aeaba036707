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

/** Shown instead of the call if the app has no access to camera and microphone. In a test call, `token` is missing. */
export function CallPermissionsDenied({ token }: { token?: string }) {
  const { doctor } = useDoctorAndPatient(token);
  const answeredCall = useAppSelector(({ Call }) =>
    Call.calls.find((call) => call.token === token && call._STATUS === CALL_CONSTANTS.ACCEPTED),
  );
  useEffect(() => {
    // The patient can't join, so mark the call as ended. Otherwise, the doctor's next call doesn't ring.
    if (answeredCall) addCallToList(answeredCall, CALL_CONSTANTS.ENDED);
  }, [answeredCall]);
  const doctorIsCallingText = doctor?.name
    ? Language.get('txt903', { strings: [doctor.name] })
    : `${DummyDoctorAvatar.name} is trying to call you`;
  const permissionsNeededText = Language.get('txt904');
  const openSettingsText = Language.get('txt905');
  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.panel}>
        <View style={styles.closeButton}>
          <BackButton button="close" />
        </View>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {doctorIsCallingText}
        </Text>
        <Text xClass={['Body1', 'gray400', 'textCenter']} style={styles.explanation}>
          {permissionsNeededText}
        </Text>
        <Button xClass="btn004Blue" title={openSettingsText} onPress={openSettings} />
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  panel: { alignItems: 'center', margin: 20, padding: 20, paddingTop: 0, borderRadius: 15, backgroundColor: 'white' },
  closeButton: { alignSelf: 'flex-end' },
  explanation: { marginTop: 5, marginBottom: 10 },
});
