import { logEvent } from '@/core/logging/logging';
import { readAs } from '@/core/requests/readAs';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, _put, type Reply } from '@/core/requests/requests';
import { doneReply, resultReply } from '@/core/requests/results';
import { store } from '@/core/store/store';
import { namesCombinerArgs } from '@/core/text';
import { sendEvent } from '@/platform/reports/analytics';

import { placedReply } from '../replies';
import { Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { getFinalNamesForItem } from './items';
import {
  type BasketItem,
  type BasketPrescription,
  basketReply,
  breakdownReply,
  type MedicineProfile,
  prescriptionReply,
} from './replies';

type Quantity = { quantity: number };
type TypedLine = Quantity & { name: string };
type PrescriptionFields = Omit<BasketPrescription, 'prescriptionid' | 'items'>;

const couponsRefused = -3;

const run = operationsOf('BasketService', true);
const post = (address: string, body: object) => _post(address, undefined, body).then(readAs(doneReply));

/**
 * The only way to the basket, which lives on the back end. A failure rejects without a reason. Who adds a line or
 * changes a quantity brings the store up to date afterwards.
 */
export const BasketService = {
  getBasket: () => run('getBasket', () => _get(ENDPOINTS.basket).then(storeBasket)),

  /** Puts the lines of an earlier order into the basket. */
  reorder: (orderid: string) => run('reorder', () => _post(ENDPOINTS.reorder(orderid)).then(storeBasket)),

  addPrescription: (prescription: PrescriptionFields, refresh = true) =>
    run('addPrescription', () =>
      _post(ENDPOINTS.addPrescription, undefined, prescription)
        .then(readAs(prescriptionReply))
        .then(refreshIf(refresh)),
    ),

  updatePrescription: (prescriptionid: string, updateData: PrescriptionFields) =>
    run('updatePrescription', async () => {
      const done = await _put(ENDPOINTS.prescription(prescriptionid), undefined, updateData).then(readAs(doneReply));
      store.dispatch(Pharmacy.updatePrescriptionDetails({ prescriptionid, updateData }));
      return done;
    }),

  removePrescription: (prescriptionID: string) =>
    run('removePrescription', () =>
      _delete(ENDPOINTS.prescription(prescriptionID)).then(readAs(doneReply)).then(refreshIf(true)),
    ),

  addUnknownItemToPrescription: (prescriptionID: string, line: TypedLine) =>
    run('addUnknownItemToPrescription', () => post(ENDPOINTS.addUnknownItemToPrescription(prescriptionID), line)),

  addCatalogItemToPrescription: (prescriptionID: string, catalogID: string, line: Quantity) =>
    run('addCatalogItemToPrescription', () =>
      post(ENDPOINTS.addCatalogItemToPrescription(prescriptionID, catalogID), line),
    ),

  addUnknownItemToBasket: (line: TypedLine) =>
    run('addUnknownItemToBasket', () => post(ENDPOINTS.addUnknownItemToBasket, line)),

  addCatalogItemToBasket: (catalogID: string, line: Quantity) =>
    run('addCatalogItemToBasket', () => post(ENDPOINTS.addCatalogItemToBasket(catalogID), line)),

  addItemToBasket,

  updateItemQuantity: (itemID: string, change: Quantity) =>
    run('updateItemQuantity', () => _put(ENDPOINTS.item(itemID), undefined, change).then(readAs(doneReply))),

  removeItem: (itemID: string, refresh = true) =>
    run('removeItem', () => _delete(ENDPOINTS.item(itemID)).then(readAs(doneReply)).then(refreshIf(refresh))),

  /** Rejects with "coupon" when the chosen coupons are refused, which is no fault to report. */
  async checkout<Order extends { address: { city?: string } }>(order: Order) {
    const placed = await run('checkout', async () => {
      const reply = await _post(ENDPOINTS.checkout, undefined, order);
      return readAs(resultReply)(reply).result === couponsRefused ? undefined : readAs(placedReply)(reply);
    });
    if (!placed) throw 'coupon';
    logEvent('order_meds')({ id: placed.orderid, source: 'New Pharmacy', city: order.address.city });
    return refreshIf(true)(placed);
  },

  /** The lines that a doctor wrote. In the store each has a quantity of at least 1; in the reply they are as written. */
  getPrescriptionBreakdown: (uploadid: string) =>
    run('prescriptionbreakdown', async () => {
      const reply = await _get(ENDPOINTS.prescriptionBreakdown(uploadid)).then(readAs(breakdownReply));
      const items = reply.prescription.data.map((line) =>
        (line.quantity ?? 0) >= 1 ? line : { ...line, originalQuantity: line.quantity, quantity: 1 },
      );
      store.dispatch(Pharmacy.setPrescriptionBreakdown({ uploadid, items }));
      return reply;
    }),
};

/** Adds a product by its id, and anything else by its name. */
function addItemToBasket(
  item: BasketItem & MedicineProfile,
  quantity = 1,
  prescriptionID = '',
): Promise<{ result: number }> {
  const count = (item_id: string, item_name: string) => {
    const item_category = prescriptionID ? 'has_prescription' : undefined;
    void sendEvent('add_to_cart', { items: [{ item_id, item_name, item_category }] });
  };
  const id = item.profileid || item.catalogid;
  if (id) {
    count(id, getFinalNamesForItem(item).title);
    return prescriptionID
      ? BasketService.addCatalogItemToPrescription(prescriptionID, id, { quantity })
      : BasketService.addCatalogItemToBasket(id, { quantity });
  }
  const name = namesCombinerArgs(item.name || item.name_generic, item.type, item.dosage);
  count('custom_item', name);
  return prescriptionID
    ? BasketService.addUnknownItemToPrescription(prescriptionID, { name, quantity })
    : BasketService.addUnknownItemToBasket({ name, quantity });
}

function storeBasket(reply: Reply) {
  const read = readAs(basketReply)(reply);
  store.dispatch(Pharmacy.setBasket(read.basket));
  return read;
}

/** Hands a reply on at once; the basket follows, and its failure is not the caller's. */
function refreshIf(isWanted: boolean) {
  return <Done>(done: Done): Done => {
    if (isWanted) BasketService.getBasket().catch(() => {});
    return done;
  };
}
