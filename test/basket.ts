import { act } from '@testing-library/react';

import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';
import { getMedicineProfile } from '@/modules/pharmacy/service';

import { control } from './control';

/** Adds the first search result of the medicine catalogue to the basket of the signed-in account. */
export async function addProduct(search: string, quantity = 1, prescriptionID?: string) {
  const [product = {}] = await getMedicineProfile({ search });
  await BasketService.addItemToBasket(product, quantity, prescriptionID);
}

/** Makes a doctor send a prescription, and adds it to the basket without items. Returns its id in the basket. */
export async function addPrescription(token: string) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  // "brv" stands for the doctors' software.
  const prescription = { uploadid, token, source: 'brv' };
  const { prescriptionid = '' } = await BasketService.addPrescription(prescription, { refresh: false });
  return prescriptionid;
}

/** Fetches the items of the basket. Returns texts such as "2 Paracetamol". */
export async function fetchBasketLines() {
  const response = await act(BasketService.getBasket);
  const basket: BasketRecord = response.basket;
  const items = [...basket.prescriptions.flatMap((prescription) => prescription.items), ...basket.nonprescription];
  return items.map(({ quantity, name, profileObject }) => `${quantity} ${profileObject?.genericname ?? name}`);
}
