import type { NavigationProp } from '@react-navigation/native';

import { store } from '@/core/store/store';
import { includesUnlistedMedicines } from '@/modules/orders/basket/items';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';

import { savePendingQuantities } from '../products/pendingQuantities';
import { ModalNames, ScreenNames, type SectionParams } from '../routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate' | 'isFocused'>;

/**
 * Opens the screen where the patient edits the items of a prescription. If the prescription is ordered as a whole,
 * opens a modal instead, in which the patient can switch to single items.
 */
export async function openPrescriptionEditor(
  navigation: Navigation,
  prescription: BasketPrescription | undefined,
  params: SectionParams,
) {
  if (!prescription || includesUnlistedMedicines(prescription, store.getState().Pharmacy))
    return navigation.navigate(ModalNames.PrescriptionOrderOptions, params);
  // The screen copies the saved items, so changed quantities must be saved before the screen opens.
  const areQuantitiesSaved = await savePendingQuantities();
  if (areQuantitiesSaved && navigation.isFocused()) navigation.navigate(ScreenNames.EditPrescriptionSection, params);
}
