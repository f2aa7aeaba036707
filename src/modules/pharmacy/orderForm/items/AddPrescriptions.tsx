/*
 * Shows a row that opens the prescription selector, and puts the patient's selection into the
 * order. The selector receives the prescriptions that the form already holds. Its result comes
 * back to the `__screenParamsHandler`, which combines the selected files with the stored list and
 * writes the list to the form. Both appearances of the row share one press handler.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import CirclePlus from '@tabler/icons/outline/circle-plus.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import { FileCardIcon } from '@/modules/files/card/FileCardIcon';
import { PageTypes } from '@/modules/files/kinds';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ScreenParamsHandler } from '@/modules/forms/types';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

import { FormFields } from '../definition';
import { finalValue as addToPrescriptions, getPrescriptions, getSelectedFiles } from '../prescriptionList';

/**
 * The value type is `never` because the item stores nothing itself. The prescriptions are kept in
 * the field `FormFields.__internalPrescriptionsList`.
 */
type AddPrescriptionsItem = CustomItem<never, { addMore?: boolean }>;

/** A row that opens the list of prescriptions. `addMore` is true for the row at the end of the page. */
export function RenderItem__AddPrescriptions(props: ItemProps<AddPrescriptionsItem>) {
  const { item, targetData, getFormData, sourceRequest } = props;
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();
  // The form is read at the time of the press, so `current` includes prescriptions added or
  // removed since the last render. `targetData` is sent along because the handler below reads it
  // from the selector's result.
  const goToRxSelector = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: ExpectedDataTypes.Prescriptions,
      title: Language.get('txt071'),
      searchable: false,
      current: getPrescriptions(getFormData()),
      __sourceRequest: sourceRequest(),
      prevState: { key: routeKey, name: routeName },
      extraScreenParams: { targetData, fieldName: item.id, __sourceRequest: sourceRequest() },
    });

  if (!item.addMore) {
    return (
      <ListSelection
        icon={<FileCardIcon pagetype={PageTypes.prescription} isSmall />}
        title={Language.get('txt059')}
        analyticsID="PharmacyPrescriptions_AddPrescriptionList"
        onPress={goToRxSelector}
      />
    );
  }
  return (
    <ListSelection
      icon={<CirclePlus aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />}
      title={Language.get('txt087')}
      titleTextProps={{ xClass: ['Title3', 'linkColor'] }}
      analyticsID="PharmacyPrescriptions_AddMoreOrderList"
      onPress={goToRxSelector}
    />
  );
}

/**
 * Writes with `createSetter` instead of `_setItemValue`, because the list is stored under a fixed
 * field name and not as the value of this item.
 */
const ScreenParamsHandler__addPrescription: ScreenParamsHandler = (
  _setItemValue,
  selectorResult,
  _item,
  createSetter,
  formData,
) => {
  const selectedFiles = getSelectedFiles(selectorResult);
  // A result without selected files is reported as not handled, and the stored list is left as it
  // is.
  if (!selectedFiles.length) return false;
  // The list in the form is passed in as well, since the setter below replaces the whole list.
  const prescriptions = addToPrescriptions(selectedFiles, getPrescriptions(formData));
  const setPrescriptions = createSetter(selectorResult.targetData, FormFields.__internalPrescriptionsList);
  setPrescriptions(prescriptions);
  return true;
};

RenderItem__AddPrescriptions.__screenParamsHandler = ScreenParamsHandler__addPrescription;
