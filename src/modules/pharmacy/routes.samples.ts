import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';

import { BasketService } from '@/modules/orders/basket/service';

import type { SampleAccount } from '../../../sandbox/controlTypes';
import { ModalNames, ScreenNames } from './routeNames';

async function section({ records: { own } }: SampleAccount) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${own.token}/files`, {
    kind: 'prescription',
  });
  const added = await BasketService.addPrescription({ uploadid, token: own.token, source: 'brv' }, false);
  await BasketService.addUnknownItemToPrescription(added.prescriptionid ?? '', { name: 'Metformin', quantity: 2 });
  await BasketService.getBasket();
  return { prescriptionID: added.prescriptionid, uploadid };
}

export const samples: RouteSamples = {
  [ScreenNames.Basket]: section,
  [ScreenNames.EditPrescriptionSection]: section,
  [ScreenNames.ViewPrescription]: section,
  [ScreenNames.MissingPrescriptionSelector]: () => ({ products: [{ itemid: '1', name: 'Losartan' }] }),
  [ModalNames.PrescriptionOrderOptions]: section,
  [ModalNames.OrderInstructions]: section,
  [ModalNames.RemoveProduct]: () => ({ product: { title: 'Losartan' }, prevRoute: { name: ScreenNames.Basket } }),
  [ModalNames.PharmacistAssigned]: () => ({ pharmacistInfo: { name: 'Bea Ramos' } }),
  [ModalNames.UnavailableItems]: () => ({ unavailableItems: ['Losartan'] }),
};
