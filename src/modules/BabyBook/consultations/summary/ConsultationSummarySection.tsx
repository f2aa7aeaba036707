import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { DirectoryScreenNames } from '@/core/screenNames';
import { getAge } from '@/modules/healthRecords/babies/age';
import type { PastConsultation } from '@/modules/healthRecords/schemas';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { formatDoctorName } from '../../formatDoctorName';
import { useFetchDoctorProfile } from '../../useFetchDoctorProfile';
import { DateAndClinic } from '../DateAndClinic';
import { diagnosisColors, outlinedCard } from '../styles';
import { getDateStr } from '../texts';

/** Who saw the baby, at what age, when and where. */
export function ConsultationSummarySection({ token, visitDetails }: { token: string; visitDetails: PastConsultation }) {
  const navigation = useNavigation();
  const { doctor, patient } = useDoctorAndPatient(token);
  const { date, starttime, clinicname } = visitDetails;

  const findProfile = useFetchDoctorProfile();
  const [openDoctor] = useAsyncAction(async () => {
    const data = await findProfile(doctor?.usertag);
    if (data) navigation.navigate(DirectoryScreenNames.DoctorProfile, { data }, { pop: true, merge: true });
  });

  return (
    <View style={styles.card}>
      <Touchable onPress={() => openDoctor()} style={styles.band}>
        <DoctorAvatar size="larger" avatar_url={doctor?.profile_url} gender={doctor?.gender} />
        <View style={styles.names}>
          <Text xClass="Title3">{formatDoctorName(doctor)}</Text>
          {!!patient && (
            <Text xClass={['Body3', 'gray600']}>
              {patient.displayname} • {date ? getAge(patient.birthdate, date) : 'N/A'}
            </Text>
          )}
        </View>
      </Touchable>
      <View style={styles.facts}>
        <DateAndClinic isStacked when={getDateStr(date, starttime)} clinicname={clinicname} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...outlinedCard, overflow: 'hidden' },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    backgroundColor: diagnosisColors.backgroundColor,
  },
  names: { flex: 1, gap: 2 },
  facts: { padding: 14 },
});
