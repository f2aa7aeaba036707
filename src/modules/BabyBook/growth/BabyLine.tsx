import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { getAge } from '@/modules/healthRecords/babies/age';
import { type Baby, getGender } from '@/modules/healthRecords/babies/babies';
import { BabyAvatar } from '@/modules/healthRecords/components/BabyAvatar';

/** The baby with its age at a time, or today. */
export const BabyLine = ({ baby, at }: { baby: Baby; at?: string }) => (
  <View style={styles.line}>
    <BabyAvatar size={48} gender={getGender(baby.gender)} />
    <View style={styles.texts}>
      <Text xClass="Title3">{baby.displayname}</Text>
      <Text xClass={['Body3', 'gray600']}>{getAge(baby.birthdate, at)}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
