import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/Avatar';
import { useAppSelector } from '@/core/store/useAppSelector';

/** Whom a patient record joins: the doctor and the patient. Nothing while the app knows neither. */
export function PairProfileSeparatedCard({ token }: { token: string }) {
  const entry = useAppSelector((state) => state.DoctorPatientsList.data[token]);
  const doctor = useAppSelector((state) => state.DoctorPatientsList.doctors[entry?.doctor ?? '']);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[entry?.patient ?? '']);
  return (
    <>
      {doctor && <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />}
      {patient && <PatientProfileItem item={{ ...patient, subtitle: 'Patient' }} />}
    </>
  );
}

const PatientProfileItem = ({ item }: { item: AvatarProps['avatarUser'] & { subtitle: string } }) => (
  <View style={styles.row}>
    <Avatar avatarUser={item} size={70} />
    <View style={styles.words}>
      <Text xClass="Title1">{item.name}</Text>
      <Text xClass={['Body1', 'labelColor']}>{item.subtitle}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Theme.Spacing.MEDIUM,
    padding: Theme.Spacing.MEDIUM,
    borderWidth: 1,
    borderRadius: Theme.Borders.radius.default,
    borderColor: Theme.Colors.brand.gray200,
  },
  words: { flex: 1 },
});
