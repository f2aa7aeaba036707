import { path } from '@/core/requests/path';

/** Paths on the payment gateway, without its base URL. */
export const ENDPOINTS = {
  checkout: (billId: string) => path`api/checkouts/${billId}`,
  paymaya: (billId: string) => path`api/checkouts/paymaya/${billId}`,
  dragonpay: (billId: string) => path`api/checkouts/dragonpay/${billId}`,
  pesopay: (billId: string) => path`api/checkouts/pesopay/${billId}`,
  paynamics: (billId: string) => path`api/checkouts/paynamics/${billId}`,
  paymongo: (billId: string) => path`api/checkouts/paymongo/${billId}`,
  eWallet: (billId: string) => path`api/checkouts/xendit/${billId}/ewallet`,
  directDebit: (billId: string) => path`api/checkouts/xendit/${billId}/directdebit`,
  specialPaymentMethod: (billId: string, method: string) => path`api/checkouts/payment/${billId}/${method}`,
  specialPaymentPage: (billId: string, reference: string) => path`specialpayment/${billId}/${reference}`,
  applyCoupon: (billId: string) => path`api/transactions/${billId}/applycoupon`,
  removeCoupon: (billId: string) => path`api/transactions/${billId}/removecoupon`,
  settleByBypass: (billId: string) => path`api/transactions/${billId}/settlebypass`,
  settledDiscountToZero: (billId: string) => path`api/transactions/${billId}/settlediscountedtozero`,
};
