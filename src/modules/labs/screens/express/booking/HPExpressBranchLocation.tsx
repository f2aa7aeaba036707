import { useNavigation } from '@react-navigation/native';
import Pin from '@tabler/icons/outline/map-pin.svg';
import { useContext, useId } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { FrameContext } from '@/modules/forms/fieldKit/FormField';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ItemResult } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import { ScreenNames as Viewers } from '@/modules/viewers/routeNames';
import { Language } from '@/texts/Language';

import { RowIcon } from '../../../components/parts';
import { FieldNames } from '../../../express/fieldNames';

export function HPExpressBranchLocation() {
  const navigation = useNavigation();
  const { field, setField } = useFormField<BranchRecord>();
  const { errorTie } = useContext(FrameContext);
  const { setField: setDateAndTime } = useFormField(FieldNames.dateAndTime);
  const branch = field?.value ?? undefined;

  const request = useSelectorResult<ItemResult<BranchRecord>>(useId(), ({ value: [chosen] }) => {
    setField({ value: chosen, valid: !!chosen });
    // Another branch keeps other hours.
    if (chosen?.id !== branch?.id) setDateAndTime({ value: null, extraInfo: null, valid: null });
  });
  const dataType = ExpectedDataTypes.HPExpressBranches;
  const open = () => navigation.navigate(ScreenNames.ItemSelector, { ...request, dataType, currentValue: branch });
  const viewInMap = () =>
    navigation.navigate(Viewers.MapViewer, {
      prevState: request.prevState,
      mapViewerType: 'HPBranchInfo',
      data: branch,
      viewOnly: true,
    });

  return (
    <ListSelection
      value={branch}
      icon={<RowIcon drawing={Pin} />}
      title={branch && `${branch.branchName ?? ''} Branch`}
      placeHolder="Select Ve-Vuvuziziz Branch"
      valid={field?.valid}
      errorTie={errorTie}
      onPress={open}
      actionTitle={Language.get('txt137')}
      actionOnPress={open}
    >
      {!!branch && (
        <Touchable onPress={viewInMap} style={styles.link}>
          <Text xClass={['Hyperlink3', 'dodgerblue']}>View in Map</Text>
        </Touchable>
      )}
    </ListSelection>
  );
}

/** It reads as the title's second line, but can't lie within the row's own button. */
const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', marginTop: -16, marginStart: 56, paddingBottom: 12 },
});
