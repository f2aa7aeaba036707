import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  basket: '/medicine/basket',
  addPrescription: '/medicine/basket/prescription',
  prescription: (prescriptionID: string) => path`/medicine/basket/prescription/${prescriptionID}`,
  newItem: (prescriptionID: string, catalogID?: string) => {
    const basketPath = prescriptionID ? path`/medicine/basket/prescription/${prescriptionID}` : '/medicine/basket';
    const itemPath = catalogID ? path`/item/${catalogID}` : '/item';
    return basketPath + itemPath;
  },
  item: (itemID: string) => path`/medicine/basket/item/${itemID}`,
  checkout: '/medicine/basket/checkout',
  prescriptionBreakdown: (uploadid: string) => path`/medicine/account/prescriptionbreakdown/${uploadid}`,
  reorder: (orderid: string) => path`/medicine/basket/reorder/${orderid}`,
};
