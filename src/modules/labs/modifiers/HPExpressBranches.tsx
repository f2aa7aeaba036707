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
import type { ItemSelectorSettingsFactory, RowProps } from '@/modules/selectors/items/types';
import { getReturnTarget } from '@/modules/selectors/returnSelectorResult';

const getStoredBranches = (state: RootState): BranchRecord[] =>
  state.Partner.partnersBranches[VXPartnerCodes.vxhpexpress] ?? EMPTY_VALUES.array;

export const HPExpressBranches: ItemSelectorSettingsFactory<'HPExpressBranches', BranchRecord> = (screen) => {
  const fetchBranches = () => fetchRows(screen, () => getVariroBranches(VXPartnerCodes.vxhpexpress));
  return {
    defaultData: {
      data: getStoredBranches(screen.storeState),
      showConfirmButton: true,
      searchable: true,
      searchTargets: ['branchName', 'address', 'area', 'region', 'province', 'officeHours'],
    },
    renderItem: HPExpressBranchCard,
    buttonTitle() {
      const [selectedBranch] = screen.state.selectedValues;
      return selectedBranch && `Choose ${selectedBranch.branchName ?? ''}`;
    },
    didMount: fetchBranches,
    retry: fetchBranches,
    // `fetchBranches` saves the branches in the store. When they change there, `didUpdate` shows them.
    watch: getStoredBranches,
    didUpdate() {
      const branches = getStoredBranches(screen.storeState);
      if (branches === screen.state.data) return;
      screen.setState({ data: branches });
      // Apply the current search text to the new branches.
      screen.onSearch();
    },
  };
};

function HPExpressBranchCard({ item: branch, selected, onPress }: RowProps<BranchRecord>) {
  const navigation = useNavigation();
  const { params = {} } = useRoute();
  const openMap = () => {
    // The patient can also select the branch on the map. The map then returns to the screen that opened this list.
    const returnTarget = getReturnTarget(params);
    navigation.navigate('Flow__Viewers/MapViewer', { ...returnTarget, mapViewerType: 'HPBranchInfo', data: branch });
  };
  const mapLink = (
    <Touchable onPress={openMap} style={styles.mapLink}>
      <Text xClass={['Hyperlink3', 'dodgerblue']}>View in Map</Text>
    </Touchable>
  );
  return (
    <ChoiceCard selected={selected} onPress={() => onPress(branch)} link={mapLink}>
      <Text xClass="Title1">{branch.branchName}</Text>
      <Text xClass={['Body3', 'gray400']}>{branch.address}</Text>
      <Text xClass={['Label1', 'gray400']} style={styles.hoursLabel}>
        Clinic Hours:
      </Text>
      {!!branch.officeHours && <Text xClass="Body3">{branch.officeHours.replaceAll(' | ', '\n')}</Text>}
    </ChoiceCard>
  );
}

const styles = StyleSheet.create({
  hoursLabel: { paddingTop: 5 },
  mapLink: { justifyContent: 'center', minHeight: 36 },
});
