import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useRecordPeople } from '@/modules/queueTokens/useRecordPeople';

export function PatientRow({ token }: { token: string }) {
  const { patient, doctor } = useRecordPeople(token);
  return (
    <View style={styles.row}>
      <Text xClass="Body2">{patient?.name}</Text>
      <Text xClass={['Body3', 'gray400']}>{doctor?.displayname}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: Theme.Spacing.TINY, paddingVertical: Theme.Spacing.MEDIUM },
});
