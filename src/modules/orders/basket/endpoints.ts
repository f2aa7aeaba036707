import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  basket: '/medicine/basket',
  addPrescription: '/medicine/basket/prescription',
  prescription: (prescriptionID: string) => path`/medicine/basket/prescription/${prescriptionID}`,
  addUnknownItemToPrescription: (prescriptionID: string) => path`/medicine/basket/prescription/${prescriptionID}/item`,
  addCatalogItemToPrescription: (prescriptionID: string, catalogID: string) =>
    path`/medicine/basket/prescription/${prescriptionID}/item/${catalogID}`,
  item: (itemID: string) => path`/medicine/basket/item/${itemID}`,
  addUnknownItemToBasket: '/medicine/basket/item',
  addCatalogItemToBasket: (catalogID: string) => path`/medicine/basket/item/${catalogID}`,
  checkout: '/medicine/basket/checkout',
  prescriptionBreakdown: (uploadid: string) => path`/medicine/account/prescriptionbreakdown/${uploadid}`,
  reorder: (orderid: string) => path`/medicine/basket/reorder/${orderid}`,
};
