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
import { appointmentsList } from '../outcomes';
import { ScreenNames } from '../routeNames';
import { ModalCard } from './ModalCard';

function useUsers(token?: string) {
  const { doctor, patient } = useDoctorAndPatient(token);
  const doctorUser = userMaker({ ...doctor, id: doctor?.usertag || doctor?.id, displayname: undefined });
  return { doctorData: { ...doctorUser, avatar: doctorUser.avatar ?? undefined }, patientUser: userMaker(patient) };
}

/** A consultation is only rated if it took place. */
export function ConfirmConsultDoneModal({ route: { params } }: ScreenProps<'Modal__ConfirmConsultDone'>) {
  const navigation = useNavigation();
  const { data, surveyid, source } = params;
  const { doctorData, patientUser } = useUsers(data?.token);
  const isCovered = !useIsFocused();

  const rate = () => {
    const virtualconsult = data?.feedbacktype === feedbackTypes.virtual_consult;
    if (source === appointmentsList) {
      const form = { ratings: null, virtualconsult, doctorData, surveyid };
      return navigation.navigate('FormScreen', { formType: 'ConsultationRating', ...form });
    }
    const __modifierKey = virtualconsult ? ModalKeys.OnlineConsultation : ModalKeys.InPersonConsultation;
    navigation.navigate(ScreenNames.StarRating, { __modifierKey, data, surveyid, doctorData });
  };
  const askWhyNot = () => navigation.navigate(ScreenNames.IncompleteConsult, { data, surveyid, doctorData });

  // Its edges would show around the card that lies over it.
  if (isCovered) return null;
  return (
    <ModalCard contentStyle={styles.content}>
      <StackedProfileAvatar size={65} backgroundUser={doctorData} foregroundUser={patientUser} />
      <Text role="heading" xClass="textCenter" style={styles.question}>
        {Language.get('txt689', { strings: [doctorData.name ?? ''] })}
      </Text>
      <View style={styles.buttons}>
        <Button title={Language.get('txt302')} xClass="btn004Unselected" onPress={askWhyNot} />
        <Button title={Language.get('txt690')} xClass="btn004Blue" onPress={rate} />
      </View>
      <Touchable onPress={() => navigation.goBack()} style={styles.skip}>
        <Text xClass={['Hyperlink3', 'gray400']}>{Language.get('txt851')}</Text>
      </Touchable>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: 25, paddingBottom: 30 },
  question: { marginTop: 15 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 15, marginTop: 25 },
  skip: { height: 20, marginTop: 35 },
});
