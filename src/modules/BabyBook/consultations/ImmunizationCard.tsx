import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import type { VisitDose } from '@/modules/healthRecords/schemas';

import { ScreenNames } from '../routeNames';
import { outlinedCard, vaccineColors } from './styles';

/** A dose given at a visit. It leads to the vaccine history. */
export function ImmunizationCard({ token, data }: { token: string; data: VisitDose }) {
  const { name, doseno, brand, dateexpire, lotno } = data;
  const navigation = useNavigation();
  const open = () =>
    navigation.navigate(ScreenNames.profileVaccineSchedule, { babyToken: token, source: 'consult_summary' });
  return (
    <Touchable onPress={open} style={styles.card}>
      <View style={styles.corner}>
        <VaccineIcon />
      </View>
      <View style={styles.name}>
        <Text xClass={['Body2', 'textCapitalize', 'flexShrink']}>{name}</Text>
        {!!doseno && doseno !== '0' && (
          <Text xClass={small} style={styles.dose}>
            Dose #{doseno}
          </Text>
        )}
      </View>
      <Text xClass="Body3">{brand}</Text>
      <View style={styles.batch}>
        <Text xClass={small}>Expiry: {toPhil(dateexpire, dateFormat) || 'N/A'}</Text>
        <Text xClass={small}>Lot No: {lotno || 'N/A'}</Text>
      </View>
    </Touchable>
  );
}

const small = ['Label1', 'gray400'] as const;

const styles = StyleSheet.create({
  card: { ...outlinedCard, overflow: 'hidden', gap: 2, padding: 14 },
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    padding: 8,
    paddingLeft: 14,
    paddingBottom: 14,
    borderBottomLeftRadius: 40,
    backgroundColor: vaccineColors.backgroundColor,
  },
  name: { flexDirection: 'row', alignItems: 'baseline', gap: 8, paddingRight: 36 },
  dose: { flexShrink: 0 },
  batch: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, marginTop: 10 },
});
