import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  basket: '/medicine/basket',
  addPrescription: '/medicine/basket/prescription',
  prescription: (prescriptionID: string) => path`/medicine/basket/prescription/${prescriptionID}`,
  /** For a product of the catalogue with its id, for any other without. */
  newItem: (prescriptionID: string, catalogID?: string) =>
    (prescriptionID ? path`/medicine/basket/prescription/${prescriptionID}` : '/medicine/basket') +
    (catalogID ? path`/item/${catalogID}` : '/item'),
  item: (itemID: string) => path`/medicine/basket/item/${itemID}`,
  checkout: '/medicine/basket/checkout',
  prescriptionBreakdown: (uploadid: string) => path`/medicine/account/prescriptionbreakdown/${uploadid}`,
  reorder: (orderid: string) => path`/medicine/basket/reorder/${orderid}`,
};
