import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';

import type { RecordPerson } from './savedRecords';

type Props = { patient?: RecordPerson; doctor?: RecordPerson };

export const SavedRecordCard = ({ patient, doctor }: Props) => (
  <ShadowPanel style={styles.card}>
    <PersonRow label="Patient" person={patient} />
    <PersonRow label="Doctor" person={{ ...doctor, name: doctor?.name || 'Unknown Doctor' }} />
  </ShadowPanel>
);

const PersonRow = ({ label, person }: { label: string; person?: RecordPerson }) => (
  <View style={styles.person}>
    <Text xClass={['Label1', 'gray400']}>{label}</Text>
    <View style={styles.row}>
      <Avatar avatarUser={person} />
      <View style={styles.texts}>
        <Text xClass="Body2">{person?.name}</Text>
        {person?.mainspecialty && <Text xClass={['Body3', 'gray400']}>{person.mainspecialty}</Text>}
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { gap: Theme.Spacing.BASE, padding: Theme.Spacing.BASE },
  person: { gap: Theme.Spacing.SMALL },
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
  texts: { flex: 1 },
});
