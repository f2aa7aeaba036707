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
import { finalValue, getPrescriptions, getSelectedFiles } from '../prescriptionList';

export function RenderItem__AddPrescriptions(props: ItemProps<CustomItem<never, { addMore?: boolean }>>) {
  const { item, targetData, getFormData, sourceRequest } = props;
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const goToRxSelector = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: ExpectedDataTypes.Prescriptions,
      title: Language.get('txt071'),
      searchable: false,
      current: getPrescriptions(getFormData()),
      __sourceRequest: sourceRequest(),
      prevState: { key, name },
      extraScreenParams: { targetData, fieldName: item.id, __sourceRequest: sourceRequest() },
    });

  return item.addMore ? (
    <ListSelection
      icon={<CirclePlus aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />}
      title={Language.get('txt087')}
      titleTextProps={{ xClass: ['Title3', 'linkColor'] }}
      analyticsID="PharmacyPrescriptions_AddMoreOrderList"
      onPress={goToRxSelector}
    />
  ) : (
    <ListSelection
      icon={<FileCardIcon pagetype={PageTypes.prescription} isSmall />}
      title={Language.get('txt059')}
      analyticsID="PharmacyPrescriptions_AddPrescriptionList"
      onPress={goToRxSelector}
    />
  );
}

const ScreenParamsHandler__addPrescription: ScreenParamsHandler = (_write, answer, _item, setValue, formData) => {
  const chosen = getSelectedFiles(answer);
  if (!chosen.length) return false;
  setValue(answer.targetData, FormFields.__internalPrescriptionsList)(finalValue(chosen, getPrescriptions(formData)));
  return true;
};

RenderItem__AddPrescriptions.__screenParamsHandler = ScreenParamsHandler__addPrescription;
