import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import type { VaccineEntry } from '@/modules/healthRecords/vaccines/types';

import { paleViolet, type SortMode } from '../constants';
import { getDoseText } from './doseTexts';
import { DoseLine } from './VaccineEntryItem';

export type DoseProps = { vaccineEntry: VaccineEntry; historySortMode: SortMode; onClose: () => void };

type HeaderProps = Omit<DoseProps, 'onClose'> & { statusText: string };

export function DoseHeader({ vaccineEntry, historySortMode, statusText }: HeaderProps) {
  // When the vaccine history is sorted by type, its entries contain the dose number in another field.
  const doseText = getDoseText(vaccineEntry, historySortMode);
  return (
    <View style={styles.header}>
      <View style={styles.iconTile}>
        <VaccineIcon width={28} height={28} />
      </View>
      <View style={styles.texts}>
        <Text role="heading" xClass="Title3">
          {vaccineEntry.vaccineName || vaccineEntry.label}
        </Text>
        <DoseLine doseText={doseText} statusText={statusText} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  iconTile: { padding: 10, borderRadius: 10, backgroundColor: paleViolet },
  texts: { flex: 1, gap: 2 },
});
