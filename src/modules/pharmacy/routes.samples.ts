import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { BasketService } from '@/modules/orders/basket/service';

import type { SampleAccount } from '../../../sandbox/controlTypes';
import { ModalNames, ScreenNames, SheetScreenNames } from './routeNames';

async function section({ records: { own } }: SampleAccount) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${own.token}/files`, {
    kind: 'prescription',
  });
  const added = await BasketService.addPrescription({ uploadid, token: own.token, source: 'brv' }, { refresh: false });
  await BasketService.addItemToBasket({ name: 'Metformin' }, 2, added.prescriptionid);
  await BasketService.getBasket();
  return { prescriptionID: added.prescriptionid, uploadid };
}

/** The basket was filled on another phone. */
async function unfetchedSection(account: SampleAccount) {
  const { basket } = store.getState().Pharmacy;
  const params = await section(account);
  store.dispatch(Pharmacy.setBasket(basket));
  return params;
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

/** It comes with the received files, and nothing depends on it. */
const dayOfSending = /• Sent on/;

export const resilienceCases: ResilienceCases = {
  [ScreenNames.Basket]: { temporaryTexts: dayOfSending },
  'a basket that was never fetched': {
    route: ScreenNames.Basket,
    params: unfetchedSection,
    temporaryTexts: dayOfSending,
  },
  'the file selector just after a sign-in': { route: ScreenNames.FileSelector, isFirstScreen: true },
  'the search within a prescription': {
    route: ScreenNames.EditPrescriptionSection,
    params: async (account) => ({ ...(await section(account)), targetBottomSheet: SheetScreenNames.SearchCatalog }),
  },
  // Without the doctor's lines there is nothing to restore; the patient's own can be edited all the same.
  [ScreenNames.EditPrescriptionSection]: { temporaryTexts: /^Restore Items$/ },
  [ScreenNames.CatalogSearch]: { whyLoading: 'The end of the list turns for as long as there are further pages.' },
};
