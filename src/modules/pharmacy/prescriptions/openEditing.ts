import type { NavigationProp } from '@react-navigation/native';

import type { BasketPrescription } from '@/modules/orders/basket/replies';

import { sendQuantities } from '../products/waitingQuantities';
import { ModalNames, ScreenNames, type SectionParams } from '../routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate' | 'isFocused'>;

/**
 * What is edited is a copy, so the back end has the last quantities first. Without lines there is nothing to edit yet:
 * the patient first says how much of the file is wanted.
 */
export async function openEditing(
  navigation: Navigation,
  details: BasketPrescription | undefined,
  params: SectionParams,
) {
  if (!details?.items.length) return navigation.navigate(ModalNames.PrescriptionOrderOptions, params);
  if ((await sendQuantities()) && navigation.isFocused())
    navigation.navigate(ScreenNames.EditPrescriptionSection, params);
}
