import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import type { ConsultationDose } from '@/modules/healthRecords/schemas';

import { ScreenNames } from '../routeNames';
import { outlinedCard, vaccineColors } from './styles';

type Props = { token: string; data: ConsultationDose };

/** A vaccine dose that the baby received at a consultation. A press opens the vaccine history. */
export function ImmunizationCard({ token, data: dose }: Props) {
  const { name, doseno: doseNumber, brand, dateexpire: expiryDate, lotno: lotNumber } = dose;
  const hasDoseNumber = !!doseNumber && doseNumber !== '0';
  const navigation = useNavigation();
  const openVaccineHistory = () =>
    navigation.navigate(ScreenNames.profileVaccineSchedule, { babyToken: token, source: 'consult_summary' });
  return (
    <Touchable onPress={openVaccineHistory} style={styles.card}>
      <View style={styles.iconCorner}>
        <VaccineIcon />
      </View>
      <View style={styles.nameRow}>
        <Text xClass={['Body2', 'textCapitalize', 'flexShrink']}>{name}</Text>
        {hasDoseNumber && (
          <Text xClass={smallTextClass} style={styles.doseNumber}>
            Dose #{doseNumber}
          </Text>
        )}
      </View>
      <Text xClass="Body3">{brand}</Text>
      <View style={styles.packageDetails}>
        <Text xClass={smallTextClass}>Expiry: {toPhil(expiryDate, dateFormat) || 'N/A'}</Text>
        <Text xClass={smallTextClass}>Lot No: {lotNumber || 'N/A'}</Text>
      </View>
    </Touchable>
  );
}

const smallTextClass = ['Label1', 'gray400'] as const;

const styles = StyleSheet.create({
  card: { ...outlinedCard, overflow: 'hidden', gap: 2, padding: 14 },
  iconCorner: {
    position: 'absolute',
    top: 0,
    right: 0,
    padding: 8,
    paddingLeft: 14,
    paddingBottom: 14,
    borderBottomLeftRadius: 40,
    backgroundColor: vaccineColors.backgroundColor,
  },
  nameRow: { flexDirection: 'row', alignItems: 'baseline', gap: 8, paddingRight: 36 },
  doseNumber: { flexShrink: 0 },
  packageDetails: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    marginTop: 10,
  },
});
