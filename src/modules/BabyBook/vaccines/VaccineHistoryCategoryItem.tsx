import ChevronDown from '@tabler/icons/outline/chevron-down.svg';
import ChevronUp from '@tabler/icons/outline/chevron-up.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { isTaken } from '@/modules/healthRecords/vaccines/doses';
import type { VaccineEntry } from '@/modules/healthRecords/vaccines/types';

import { paleViolet } from './constants';
import { type DoseRowProps, VaccineEntryItem } from './dose/VaccineEntryItem';

/** `scheduled`: how many doses the schedule has, where the group is one vaccine. */
type Props = DoseRowProps & { title: string; entries: VaccineEntry[]; scheduled?: number };

export function VaccineHistoryCategoryItem({ title, entries, scheduled, ...row }: Props) {
  const [isOpen, setOpen] = useState(true);
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  return (
    <View style={styles.group}>
      <Touchable aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={styles.header}>
        <Text xClass={['Title3', 'flex']}>{title}</Text>
        {!!scheduled && (
          <Text xClass={['Body3', 'gray600']}>{`Dose ${entries.filter(isTaken).length} of ${scheduled}`}</Text>
        )}
        <Chevron aria-hidden width={20} height={20} color={Theme.Colors.brand.gray600} />
      </Touchable>
      {isOpen &&
        entries.map((entry, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: doses beyond the schedule have no id
          <VaccineEntryItem key={index} entry={entry} {...row} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { overflow: 'hidden', borderWidth: 1, borderRadius: 10, borderColor: Theme.Colors.brand.lighter },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 14,
    backgroundColor: paleViolet,
  },
});
