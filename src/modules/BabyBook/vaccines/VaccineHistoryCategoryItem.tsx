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

type Props = DoseRowProps & {
  title: string;
  vaccineEntries: VaccineEntry[];
  /** This number is only set if the group contains the doses of one vaccine. */
  scheduledDoseCount?: number;
};

/** A collapsible group of doses: all doses for one age, or all doses of one vaccine. */
export function VaccineHistoryCategoryItem({ title, vaccineEntries, scheduledDoseCount, ...rowProps }: Props) {
  const [isGroupOpen, setIsGroupOpen] = useState(true);
  const ChevronIcon = isGroupOpen ? ChevronUp : ChevronDown;
  const takenDoseCount = vaccineEntries.filter(isTaken).length;
  return (
    <View style={styles.group}>
      <Touchable aria-expanded={isGroupOpen} onPress={() => setIsGroupOpen(!isGroupOpen)} style={styles.header}>
        <Text xClass={['Title3', 'flex']}>{title}</Text>
        {!!scheduledDoseCount && (
          <Text xClass={['Body3', 'gray600']}>{`Dose ${takenDoseCount} of ${scheduledDoseCount}`}</Text>
        )}
        <ChevronIcon aria-hidden width={20} height={20} color={Theme.Colors.brand.gray600} />
      </Touchable>
      {isGroupOpen &&
        vaccineEntries.map((vaccineEntry, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: doses beyond the schedule have no id
          <VaccineEntryItem key={index} vaccineEntry={vaccineEntry} {...rowProps} />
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
