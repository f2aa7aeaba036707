import { StyleSheet, View } from 'react-native';

import { SystemCheckbox } from '@/components/inputs/SystemCheckbox';
import { Text } from '@/components/text/StyledText';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { FilterPage } from './FilterPage';
import { toggleCheckbox, useFilter } from './useFilter';

export function DoctorsByForm({ onBack }: { onBack: () => void }) {
  const [, setChosen] = useFilter('doctors');
  const ids = TokenData.useValue(({ data }) => data.doctorsList);
  const rows = ids.map((id) => <DoctorRow key={id} id={id} />);
  return <FilterPage title="Select Providers" {...{ onBack, rows }} onClear={() => setChosen([])} />;
}

function DoctorRow({ id }: { id: string }) {
  const [chosen, setChosen] = useFilter('doctors');
  const doctor = useAppSelector(
    ({ DoctorPatientsList, System }) => DoctorPatientsList.doctors[id] ?? (System.doctorsSave[id] as AnyPerson),
  );
  const { name, avatar, gender } = userMaker(doctor);
  return (
    <SystemCheckbox
      value={chosen.includes(id)}
      onPress={() => setChosen(toggleCheckbox(chosen, id))}
      containerStyle={styles.row}
      contentContainerStyle={styles.fill}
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
  fill: { flex: 1 },
  doctor: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
