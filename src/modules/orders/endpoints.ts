import { path } from '@/core/requests/path';
import { toObjectEnum } from '@/core/values';

/** A report or a cancellation that names no order goes to the bare path. */
const forOrder = (base: string) => (orderid?: string) => (orderid ? base + path`/${orderid}` : base);

/** The laboratory's paths without "account" are for calls with a patient record's own credential. */
export const ENDPOINTS = {
  diagnostics_orders: '/diagnostics/orders',
  diagnostics_orderReport: forOrder('/diagnostics/reportorder'),
  diagnostics_orderCancel: forOrder('/diagnostics/cancel'),
  diagnostics__account_orders: '/diagnostics/account/orders',
  diagnostics__account_orderReport: forOrder('/diagnostics/account/reportorder'),
  diagnostics__account_orderCancel: forOrder('/diagnostics/account/cancel'),
  medicineOrders: '/medicine/orders',
  medicineOrderReport: forOrder('/medicine/account/reportorder'),
  cancelMedicineOrder: forOrder('/medicine/account/cancel'),
  servicesSuggestion: '/medicine/suggest',
  medicineIssueReport: '/medicine/reportissue',
  accountOrders: '/medicine/account/orders',
  homeservice: '/homeservicelabs/account/orders',
  homeservicecalculation: '/homeservicelabs/account/calculateprice',
  partners: '/medicine/partners',
  order: (orderid: string) => path`/medicine/account/orders/${orderid}`,
  reportOrder: (orderid: string) => path`/medicine/account/reportorder/${orderid}`,
  reportPartner: (orderid: string) => path`/medicine/account/reportissue/${orderid}`,
  cancel: (orderid: string) => path`/medicine/account/cancel/${orderid}`,
  confirmMapLink: (orderid: string) => path`/medicine/account/orders/${orderid}/confirmlocation`,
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
