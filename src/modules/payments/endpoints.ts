import { path } from '@/core/requests/path';

/** They follow the gateway's own address. */
export const ENDPOINTS = {
  checkout: (bill: string) => path`api/checkouts/${bill}`,
  paymaya: (bill: string) => path`api/checkouts/paymaya/${bill}`,
  dragonpay: (bill: string) => path`api/checkouts/dragonpay/${bill}`,
  pesopay: (bill: string) => path`api/checkouts/pesopay/${bill}`,
  paynamics: (bill: string) => path`api/checkouts/paynamics/${bill}`,
  paymongo: (bill: string) => path`api/checkouts/paymongo/${bill}`,
  eWallet: (bill: string) => path`api/checkouts/xendit/${bill}/ewallet`,
  directDebit: (bill: string) => path`api/checkouts/xendit/${bill}/directdebit`,
  specialPaymentMethod: (bill: string, method: string) => path`api/checkouts/payment/${bill}/${method}`,
  specialPaymentPage: (bill: string, reference: string) => path`specialpayment/${bill}/${reference}`,
  applyCoupon: (bill: string) => path`api/transactions/${bill}/applycoupon`,
  removeCoupon: (bill: string) => path`api/transactions/${bill}/removecoupon`,
  settleByBypass: (bill: string) => path`api/transactions/${bill}/settlebypass`,
  settledDiscountToZero: (bill: string) => path`api/transactions/${bill}/settlediscountedtozero`,
};
