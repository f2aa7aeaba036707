import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { sandbox } from '@test/sandbox';

import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { BasketService } from '@/modules/orders/basket/service';

import type { SampleAccount } from '../../../sandbox/controlTypes';
import { ModalNames, ScreenNames, SheetScreenNames } from './routeNames';

/** Adds a prescription with one item to the basket. Returns the route params for it. */
async function addSamplePrescription({ records: { own: patientRecord } }: SampleAccount) {
  const { token } = patientRecord;
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  const { prescriptionid: prescriptionID } = await BasketService.addPrescription(
    { uploadid, token, source: 'brv' },
    { refresh: false },
  );
  await BasketService.addItemToBasket({ name: 'Metformin' }, 2, prescriptionID);
  await BasketService.getBasket();
  return { prescriptionID, uploadid };
}

/** Adds a prescription, but keeps the previous basket in the store, as if another phone had added the prescription. */
async function addUnfetchedPrescription(account: SampleAccount) {
  const { basket: previousBasket } = store.getState().Pharmacy;
  const params = await addSamplePrescription(account);
  store.dispatch(Pharmacy.setBasket(previousBasket));
  return params;
}

export const samples: RouteSamples = {
  [ScreenNames.Basket]: addSamplePrescription,
  [ScreenNames.EditPrescriptionSection]: addSamplePrescription,
  [ScreenNames.ViewPrescription]: addSamplePrescription,
  [ScreenNames.MissingPrescriptionSelector]: () => ({ products: [{ itemid: '1', name: 'Losartan' }] }),
  [ModalNames.PrescriptionOrderOptions]: addSamplePrescription,
  [ModalNames.OrderInstructions]: addSamplePrescription,
  [ModalNames.RemoveProduct]: () => ({ product: { title: 'Losartan' }, prevRoute: { name: ScreenNames.Basket } }),
  [ModalNames.PharmacistAssigned]: () => ({ pharmacistInfo: { name: 'Bea Ramos' } }),
  [ModalNames.UnavailableItems]: () => ({ unavailableItems: ['Losartan'] }),
};

/**
 * This text only appears after the received files have been fetched. The patient can use the basket without the text.
 */
const sentDateText = /• Sent on/;

export const resilienceCases: ResilienceCases = {
  [ScreenNames.Basket]: { temporaryTexts: sentDateText },
  'a basket that was never fetched': {
    route: ScreenNames.Basket,
    params: addUnfetchedPrescription,
    temporaryTexts: sentDateText,
  },
  'the file selector just after a sign-in': { route: ScreenNames.FileSelector, opensWithoutRecords: true },
  'the search within a prescription': {
    route: ScreenNames.EditPrescriptionSection,
    params: async (account) => ({
      ...(await addSamplePrescription(account)),
      targetBottomSheet: SheetScreenNames.SearchCatalog,
    }),
  },
  // "Restore Items" needs the items that the doctor prescribed. If they can't be loaded, the patient can still edit the
  // items in the basket.
  [ScreenNames.EditPrescriptionSection]: { temporaryTexts: /^Restore Items$/ },
  [ScreenNames.CatalogSearch]: { whyLoading: 'The end of the list shows a spinner while there are more pages.' },
};
