import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { FilterPage } from './FilterPage';
import { toggleCheckbox, useFilter } from './useFilter';

/** The page of the filter sheet where the patient selects doctors. */
export function DoctorsByForm({ onBack }: { onBack: () => void }) {
  const [, setSelectedIDs] = useFilter('doctors');
  const doctorIDs = TokenData.useValue(({ data }) => data.doctorsList);
  const rows = doctorIDs.map((id) => <DoctorRow key={id} id={id} />);
  return <FilterPage title="Select Providers" rows={rows} onBack={onBack} onClear={() => setSelectedIDs([])} />;
}

function DoctorRow({ id }: { id: string }) {
  const [selectedIDs, setSelectedIDs] = useFilter('doctors');
  // Older versions of the app have saved doctors in `doctorsSave`.
  const doctor = useAppSelector(
    ({ DoctorPatientsList, System }) => DoctorPatientsList.doctors[id] ?? (System.doctorsSave[id] as AnyPerson),
  );
  const { name, avatar, gender } = userMaker(doctor);
  return (
    <SystemCheckbox
      value={selectedIDs.includes(id)}
      onPress={() => setSelectedIDs(toggleCheckbox(selectedIDs, id))}
      containerStyle={styles.row}
      contentContainerStyle={styles.rowContent}
      nodeElement={
        <View style={styles.doctor}>
          <DoctorAvatar size="normal" avatar_url={avatar} gender={gender} />
          <Text xClass={['Body2', 'flex']}>{name}</Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row-reverse', alignItems: 'center' },
  rowContent: { flex: 1 },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
