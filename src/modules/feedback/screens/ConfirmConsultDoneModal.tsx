import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import type { ScreenProps } from '@/core/navigation/Route';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { Language } from '@/texts/Language';

import { StackedProfileAvatar } from '../components/StackedProfileAvatar';
import { feedbackTypes, ModalKeys } from '../constants';
import { ScreenNames } from '../routeNames';
import { ModalCard } from './ModalCard';

const appointmentsRouteName = 'Flow__Doctors/Appointments';

function useDoctorAndPatientUsers(recordToken?: string) {
  const { doctor, patient } = useDoctorAndPatient(recordToken);
  // The texts of this modal already contain "Dr.". Remove `displayname`, because it contains the title too.
  const doctorUser = userMaker({ ...doctor, id: doctor?.usertag || doctor?.id, displayname: undefined });
  const doctorData = { ...doctorUser, avatar: doctorUser.avatar ?? undefined };
  return { doctorData, patientUser: userMaker(patient) };
}

/** Asks whether a consultation took place. If so, asks for a rating. Otherwise, asks for the reason. */
export function ConfirmConsultDoneModal({ route: { params } }: ScreenProps<'Modal__ConfirmConsultDone'>) {
  const navigation = useNavigation();
  const { data: survey, surveyid, source } = params;
  const { doctorData, patientUser } = useDoctorAndPatientUsers(survey?.token);
  const isFocused = useIsFocused();

  const openRating = () => {
    const isOnline = survey?.feedbacktype === feedbackTypes.virtual_consult;
    const isFromAppointments = source === appointmentsRouteName;
    // If the patient comes from the list of appointments, the form also asks for the star rating. Otherwise, a modal
    // asks for the star rating before the form opens.
    if (isFromAppointments) {
      navigation.navigate('FormScreen', {
        formType: 'ConsultationRating',
        ratings: null,
        virtualconsult: isOnline,
        doctorData,
        surveyid,
      });
      return;
    }
    navigation.navigate(ScreenNames.StarRating, {
      __modifierKey: isOnline ? ModalKeys.OnlineConsultation : ModalKeys.InPersonConsultation,
      data: survey,
      surveyid,
      doctorData,
    });
  };
  const openReasons = () => navigation.navigate(ScreenNames.IncompleteConsult, { data: survey, surveyid, doctorData });

  // While another modal is open, hide this one. Otherwise, it would be visible behind the other modal.
  if (!isFocused) return null;
  return (
    <ModalCard contentStyle={styles.content}>
      <StackedProfileAvatar size={65} backgroundUser={doctorData} foregroundUser={patientUser} />
      <Text role="heading" xClass="textCenter" style={styles.question}>
        {Language.get('txt689', { strings: [doctorData.name ?? ''] })}
      </Text>
      <View style={styles.buttons}>
        <Button title={Language.get('txt302')} xClass="btn004Unselected" onPress={openReasons} />
        <Button title={Language.get('txt690')} xClass="btn004Blue" onPress={openRating} />
      </View>
      <Touchable onPress={() => navigation.goBack()} style={styles.skipLink}>
        <Text xClass={['Hyperlink3', 'gray400']}>{Language.get('txt851')}</Text>
      </Touchable>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 25, paddingBottom: 30 },
  question: { marginTop: 15 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 15, marginTop: 25 },
  skipLink: { height: 20, marginTop: 35 },
});
