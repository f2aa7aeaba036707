/*
 * Lets the patient select a branch of the laboratory and look it up on a map. A tap on the row
 * opens the list of branches, whose result comes back through a route param and ends in
 * `selectBranch`. That function stores the branch in the surrounding field and, if the branch is a
 * different one, clears the date and time. The map link is shown only when a branch is selected.
 */
import { useNavigation } from '@react-navigation/native';
import PinIcon from '@tabler/icons/outline/map-pin.svg';
import { useContext, useId } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { FieldLabelContext } from '@/modules/forms/fieldKit/FormField';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ItemResult } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { ScreenNames as ViewerScreenNames } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { RowIcon } from '../../../components/parts';
import { FieldNames } from '../../../express/fieldNames';

export function HPExpressBranchLocation() {
  const navigation = useNavigation();
  const { field, setField } = useFormField<BranchRecord>();
  const { errorAriaProps } = useContext(FieldLabelContext);
  // Only the setter is needed here. The other `useFormField` call has no name and uses the
  // surrounding field, which is the branch.
  const { setField: setDateAndTime } = useFormField(FieldNames.dateAndTime);
  // Turns null into undefined, so that an empty field has just one form in the code below.
  const branch = field?.value ?? undefined;

  const selectBranch = ({ value: [selectedBranch] }: ItemResult<BranchRecord>) => {
    setField({ value: selectedBranch, valid: !!selectedBranch });
    // The new branch can have other opening hours, so the selected date and time are reset.
    const hasChanged = selectedBranch?.id !== branch?.id;
    // `branch` is a constant of this render, so it still holds the previous branch after
    // `setField` has run. Selecting the same branch again keeps the date and time, while a first
    // selection counts as a change. `valid` becomes null rather than false, so the emptied field
    // isn't marked as an error at once.
    if (hasChanged) setDateAndTime({ value: null, extraInfo: null, valid: null });
  };
  // The list of branches returns the selected branch in a route param with this name.
  const resultParamName = useId();
  const returnTarget = useReturnTarget(resultParamName, selectBranch);
  const openBranchList = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...returnTarget,
      dataType: ExpectedDataTypes.HPExpressBranches,
      currentValue: branch,
    });
  // The map only displays the branch. It gets `prevState` instead of the whole `returnTarget`,
  // which goes to the list.
  const openMap = () =>
    navigation.navigate(ViewerScreenNames.MapViewer, {
      prevState: returnTarget.prevState,
      mapViewerType: 'HPBranchInfo',
      data: branch,
      viewOnly: true,
    });

  return (
    <ListSelection
      value={branch}
      icon={<RowIcon icon={PinIcon} />}
      title={branch && `${branch.branchName ?? ''} Branch`}
      placeHolder="Select Ve-Vuvuziziz Branch"
      valid={field?.valid}
      errorAriaProps={errorAriaProps}
      onPress={openBranchList}
      actionTitle={Language.get('txt137')}
      actionOnPress={openBranchList}
    >
      {!!branch && (
        <Touchable onPress={openMap} style={styles.mapLink}>
          <Text xClass={['Hyperlink3', 'dodgerblue']}>View in Map</Text>
        </Touchable>
      )}
    </ListSelection>
  );
}

const styles = StyleSheet.create({
  // Moves the link up to the title of the row. The link can't be inside the row, because the row is a button.
  mapLink: { alignSelf: 'flex-start', marginTop: -16, marginStart: 56, paddingBottom: 12 },
});
