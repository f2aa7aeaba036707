import type { NavigationProp } from '@react-navigation/native';

import { store } from '@/core/store/store';
import { isFileOrdered } from '@/modules/orders/basket/items';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';

import { sendQuantities } from '../products/waitingQuantities';
import { ModalNames, ScreenNames, type SectionParams } from '../routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate' | 'isFocused'>;

/**
 * What is edited is a copy, so the back end has the last quantities first. Where the file itself is ordered, the patient
 * first says how much of it is wanted.
 */
export async function openEditing(
  navigation: Navigation,
  details: BasketPrescription | undefined,
  params: SectionParams,
) {
  if (!details || isFileOrdered(details, store.getState().Pharmacy))
    return navigation.navigate(ModalNames.PrescriptionOrderOptions, params);
  if ((await sendQuantities()) && navigation.isFocused())
    navigation.navigate(ScreenNames.EditPrescriptionSection, params);
}
