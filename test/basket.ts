import { act } from '@testing-library/react';

import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';
import { getMedicineProfile } from '@/modules/pharmacy/service';

import { control } from './control';

/** Puts the first product that the catalogue finds into the basket of whoever is signed in. */
export async function addProduct(search: string, quantity = 1, prescriptionID?: string) {
  const [product = {}] = await getMedicineProfile({ search });
  await BasketService.addItemToBasket(product, quantity, prescriptionID);
}

/** Lets a doctor send a prescription and puts it into the basket, without lines. Gives its id there. */
export async function addPrescription(token: string) {
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  const { prescriptionid = '' } = await BasketService.addPrescription(
    { uploadid, token, source: 'brv' },
    { refresh: false },
  );
  return prescriptionid;
}

/** What the back end holds, as "2 Paracetamol". */
export async function fetchBasketLines() {
  const basket: BasketRecord = (await act(BasketService.getBasket)).basket;
  const lines = [...basket.prescriptions.flatMap(({ items }) => items), ...basket.nonprescription];
  return lines.map(({ quantity, name, profileObject }) => `${quantity} ${profileObject?.genericname ?? name}`);
}
