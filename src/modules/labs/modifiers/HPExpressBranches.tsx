import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import type { RootState } from '@/core/store/rootReducer';
import { EMPTY_VALUES } from '@/core/values';
import { VXPartnerCodes } from '@/modules/orders/partners/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { getVariroBranches } from '@/modules/orders/partners/service';
import { ChoiceCard } from '@/modules/selectors/items/ChoiceCard';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { ItemModifier, RowProps } from '@/modules/selectors/items/types';
import { forwardSelectorRequest } from '@/modules/selectors/returnSelectorResult';

const branchesIn = (store: RootState): BranchRecord[] =>
  store.Partner.partnersBranches[VXPartnerCodes.vxhpexpress] ?? EMPTY_VALUES.array;

/** Where an express booking takes place. */
export const HPExpressBranches: ItemModifier<'HPExpressBranches', BranchRecord> = (host) => {
  const fetchData = () => fetchRows(host, () => getVariroBranches(VXPartnerCodes.vxhpexpress));
  return {
    defaultData: {
      data: branchesIn(host.store),
      showConfirmButton: true,
      searchable: true,
      searchTargets: ['branchName', 'address', 'area', 'region', 'province', 'officeHours'],
    },
    renderItem: HPExpressBranchCard,
    buttonTitle() {
      const [branch] = host.state.selectedValues;
      return branch && `Choose ${branch.branchName ?? ''}`;
    },
    retry: fetchData,
    watch: branchesIn,
    didMount: fetchData,
    didUpdate() {
      const data = branchesIn(host.store);
      if (data === host.state.data) return;
      host.setState({ data });
      host.onSearch();
    },
  };
};

function HPExpressBranchCard({ item, selected, onPress }: RowProps<BranchRecord>) {
  const navigation = useNavigation();
  const { params = {} } = useRoute();
  const viewInMap = () =>
    navigation.navigate('Flow__Viewers/MapViewer', {
      ...forwardSelectorRequest(params),
      mapViewerType: 'HPBranchInfo',
      data: item,
    });
  const link = (
    <Touchable onPress={viewInMap} style={styles.link}>
      <Text xClass={['Hyperlink3', 'dodgerblue']}>View in Map</Text>
    </Touchable>
  );
  return (
    <ChoiceCard selected={selected} onPress={() => onPress(item)} link={link}>
      <Text xClass="Title1">{item.branchName}</Text>
      <Text xClass={['Body3', 'gray400']}>{item.address}</Text>
      <Text xClass={['Label1', 'gray400']} style={styles.hours}>
        Clinic Hours:
      </Text>
      {!!item.officeHours && <Text xClass="Body3">{item.officeHours.replaceAll(' | ', '\n')}</Text>}
    </ChoiceCard>
  );
}

const styles = StyleSheet.create({
  hours: { paddingTop: 5 },
  link: { justifyContent: 'center', minHeight: 36 },
});
