import { act } from '@testing-library/react';

import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';
import { getMedicineProfile } from '@/modules/pharmacy/service';

import { sandbox } from './sandbox';

/** Adds the first search result of the medicine catalogue to the basket of the signed-in account. */
export async function addProduct(searchText: string, quantity = 1, prescriptionID?: string) {
  const [product = {}] = await getMedicineProfile({ search: searchText });
  await BasketService.addItemToBasket(product, quantity, prescriptionID);
}

/**
 * Lets a doctor send a prescription to the patient, and adds it to the basket. Returns the id that `addProduct` needs
 * to add a medicine to the prescription.
 */
export async function addPrescription(recordToken: string) {
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${recordToken}/files`, {
    kind: 'prescription',
  });
  // "brv" stands for the doctors' software.
  const prescription = { uploadid, token: recordToken, source: 'brv' };
  const { prescriptionid = '' } = await BasketService.addPrescription(prescription, { refresh: false });
  return prescriptionid;
}

/** Returns the items of the basket as texts such as "2 Paracetamol". */
export async function fetchBasketLines() {
  const response = await act(BasketService.getBasket);
  const basket: BasketRecord = response.basket;
  const items = [...basket.prescriptions.flatMap((prescription) => prescription.items), ...basket.nonprescription];
  return items.map(({ quantity, name, profileObject }) => `${quantity} ${profileObject?.genericname ?? name}`);
}
