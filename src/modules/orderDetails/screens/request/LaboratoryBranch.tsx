import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { PanelActive } from '@/components/shadow/shadowStyles';
import { Text } from '@/components/text/StyledText';
import { createTextFilter } from '@/core/text';
import type { BranchRecord } from '@/modules/orders/partners/schemas';

type Props = { item: BranchRecord; selected: boolean; onPress: (branch: BranchRecord) => void };

export function LaboratoryBranch({ item, selected, onPress }: Props) {
  const { branchName, officeHours, address, cellphone, telNumber } = item;
  const numbers = [cellphone, telNumber].filter(Boolean);
  return (
    <ShadowPanel
      role="radio"
      aria-checked={selected}
      onPress={() => onPress(item)}
      style={[styles.panel, selected && PanelActive]}
    >
      <Text xClass={['darkText', 'bold']}>{branchName}</Text>
      {!!officeHours && <Text xClass={['small', 'darkText']}>{officeHours}</Text>}
      <Text xClass={['small', 'labelColor']}>{address}</Text>
      {numbers.length > 0 && (
        <View style={styles.numbers}>
          <Text xClass={['small', 'darkText']}>Contact Numbers</Text>
          <Text xClass={['small', 'labelColor']}>{numbers.join('\n')}</Text>
        </View>
      )}
    </ShadowPanel>
  );
}

const digitsOf = (number = '') => number.replace(/\D/g, '');

/** A branch is found by its place, name and hours, and by its numbers however they are spaced. */
export function filterFunctionFactory(search: string) {
  const fits = createTextFilter(search);
  return ({ area, city, province, region, address, branchName, cellphone, officeHours, telNumber }: BranchRecord) => {
    const place = [area, city, province, region, address, branchName];
    return fits([...place, cellphone, digitsOf(cellphone), officeHours, telNumber, digitsOf(telNumber)].join(' '));
  };
}

const styles = StyleSheet.create({
  panel: { gap: 5, marginHorizontal: 20, marginVertical: 6, padding: 15, borderWidth: 1, borderColor: 'white' },
  numbers: { gap: 2, marginTop: 5 },
});
