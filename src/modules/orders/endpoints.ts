import { path } from '@/core/requests/path';
import { toObjectEnum } from '@/core/values';

const withOptionalOrderID = (basePath: string) => (orderid?: string) =>
  orderid ? basePath + path`/${orderid}` : basePath;

/**
 * The "/diagnostics/account" paths are for orders of the account. The other "/diagnostics" paths are for orders of a
 * patient record (a patient's data at one doctor).
 */
export const ENDPOINTS = {
  diagnostics_orders: '/diagnostics/orders',
  diagnostics_orderReport: withOptionalOrderID('/diagnostics/reportorder'),
  diagnostics_orderCancel: withOptionalOrderID('/diagnostics/cancel'),
  diagnostics__account_orders: '/diagnostics/account/orders',
  diagnostics__account_orderReport: withOptionalOrderID('/diagnostics/account/reportorder'),
  diagnostics__account_orderCancel: withOptionalOrderID('/diagnostics/account/cancel'),
  medicineOrders: '/medicine/orders',
  servicesSuggestion: '/medicine/suggest',
  medicineIssueReport: '/medicine/reportissue',
  accountOrders: '/medicine/account/orders',
  homeservice: '/homeservicelabs/account/orders',
  homeservicecalculation: '/homeservicelabs/account/calculateprice',
  partners: '/medicine/partners',

  // Functions for medicine orders. They throw an error if the order id is empty.
  order: (orderid: string) => path`/medicine/account/orders/${orderid}`,
  reportPartner: (orderid: string) => path`/medicine/account/reportissue/${orderid}`,
  confirmMapLink: (orderid: string) => path`/medicine/account/orders/${orderid}/confirmlocation`,
  reportOrder: (orderid: string) => path`/medicine/account/reportorder/${orderid}`,
  cancel: (orderid: string) => path`/medicine/account/cancel/${orderid}`,
  // The same URLs as `reportOrder` and `cancel`, but without an error if the order id is empty.
  medicineOrderReport: withOptionalOrderID('/medicine/account/reportorder'),
  cancelMedicineOrder: withOptionalOrderID('/medicine/account/cancel'),
};

export const LOGCRASH_TAGS = {
  ...toObjectEnum([
    'DELIVERY_SUBMIT_FORM',
    'DELIVERY_ORDERS_ALL',
    'DELIVERY_SPECIFIC_ORDER',
    'ORDER_REPORT',
    'ORDER_CANCEL',
    'SERVICES_SUGGESTION',
    'HOMESERVICE_SUBMIT',
    'HPEXPRESS_SUBMIT',
    'HOMESERVICE_CALCULATEFEES',
    'HPEXPRESS_CALCULATEFEES',
    'EXCEEDED_ORDERS_24_HOURS',
    'UNKNOWN_PARTNER_CODE',
  ]),
  REPORT_ISSUE: 'MEDICINE_REPORT_ISSUE',
};
