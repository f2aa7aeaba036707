import type { NavigationProp } from '@react-navigation/native';

import type { BasketPrescription } from '@/modules/orders/basket/replies';

import { ModalNames, ScreenNames, type SectionParams } from '../routeNames';

type Navigation = Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;

/** Without lines there is nothing to edit yet: the patient first says how much of the file is wanted. */
export function openEditing(navigation: Navigation, details: BasketPrescription | undefined, params: SectionParams) {
  if (details?.items.length) navigation.navigate(ScreenNames.EditPrescriptionSection, params);
  else navigation.navigate(ModalNames.PrescriptionOrderOptions, params);
}
