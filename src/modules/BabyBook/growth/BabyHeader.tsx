import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { getAge } from '@/modules/healthRecords/babies/age';
import { type Baby, getGender } from '@/modules/healthRecords/babies/babies';
import { BabyAvatar } from '@/modules/healthRecords/components/BabyAvatar';

type Props = {
  baby: Baby;
  /** Shows the baby's age on this date. By default, shows the current age. */
  measurementDate?: string;
};

export const BabyHeader = ({ baby, measurementDate }: Props) => (
  <View style={styles.header}>
    <BabyAvatar size={48} gender={getGender(baby.gender)} />
    <View style={styles.texts}>
      <Text xClass="Title3">{baby.displayname}</Text>
      <Text xClass={['Body3', 'gray600']}>{getAge(baby.birthdate, measurementDate)}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
