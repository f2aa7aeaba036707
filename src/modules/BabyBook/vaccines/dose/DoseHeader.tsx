import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { VaccineIcon } from '@/modules/healthRecords/components/VaccineIcon';
import type { VaccineEntry } from '@/modules/healthRecords/vaccines/types';

import { paleViolet, type SortMode } from '../constants';
import { getDoseText } from './doseTexts';
import { DoseLine } from './VaccineEntryItem';

export type DoseProps = { entry: VaccineEntry; mode: SortMode; close: () => void };

export const DoseHeader = ({ entry, mode, status }: Omit<DoseProps, 'close'> & { status: string }) => (
  <View style={styles.header}>
    <View style={styles.tile}>
      <VaccineIcon width={28} height={28} />
    </View>
    <View style={styles.texts}>
      <Text role="heading" xClass="Title3">
        {entry.vaccineName || entry.label}
      </Text>
      <DoseLine dose={getDoseText(entry, mode)} status={status} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: { padding: 10, borderRadius: 10, backgroundColor: paleViolet },
  texts: { flex: 1, gap: 2 },
});
