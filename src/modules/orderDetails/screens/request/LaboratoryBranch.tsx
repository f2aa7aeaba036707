import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { PanelActive } from '@/components/shadow/shadowStyles';
import { Text } from '@/components/text/StyledText';
import { createTextFilter } from '@/core/text';
import type { BranchRecord } from '@/modules/orders/partners/schemas';

type Props = { item: BranchRecord; selected: boolean; onPress: (branch: BranchRecord) => void };

export function LaboratoryBranch({ item: branch, selected: isSelected, onPress }: Props) {
  const { branchName, officeHours, address, cellphone, telNumber } = branch;
  const phoneNumbers = [cellphone, telNumber].filter(Boolean);
  return (
    <ShadowPanel
      role="radio"
      aria-checked={isSelected}
      onPress={() => onPress(branch)}
      style={[styles.panel, isSelected && PanelActive]}
    >
      <Text xClass={['darkText', 'bold']}>{branchName}</Text>
      {!!officeHours && <Text xClass={['small', 'darkText']}>{officeHours}</Text>}
      <Text xClass={['small', 'labelColor']}>{address}</Text>
      {phoneNumbers.length > 0 && (
        <View style={styles.phoneNumbers}>
          <Text xClass={['small', 'darkText']}>Contact Numbers</Text>
          <Text xClass={['small', 'labelColor']}>{phoneNumbers.join('\n')}</Text>
        </View>
      )}
    </ShadowPanel>
  );
}

const getDigits = (phoneNumber = '') => phoneNumber.replace(/\D/g, '');

/** Creates the filter for the branch search. Phone numbers also match without their spaces. */
export function filterFunctionFactory(searchText: string) {
  const matchesSearch = createTextFilter(searchText);
  return (branch: BranchRecord): boolean => {
    const { area, city, province, region, address, branchName, cellphone, officeHours, telNumber } = branch;
    const searchableTexts = [
      area,
      city,
      province,
      region,
      address,
      branchName,
      cellphone,
      getDigits(cellphone),
      officeHours,
      telNumber,
      getDigits(telNumber),
    ];
    return matchesSearch(searchableTexts.join(' '));
  };
}

const styles = StyleSheet.create({
  panel: { gap: 5, marginHorizontal: 20, marginVertical: 6, padding: 15, borderWidth: 1, borderColor: 'white' },
  phoneNumbers: { gap: 2, marginTop: 5 },
});
