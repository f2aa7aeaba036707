export const PaymentMethodKeys = {
  Card: 'CARD',
  GCash: 'GCASH',
  GrabPay: 'GRABPAY',
  PayMaya: 'PAYMAYA',
  DragonPay: 'DRAGONPAY',
  UnionBank: 'UBP',
  BPIBank: 'BPI',
  BDOPay: 'BDO_EPAY',
  RCBCBank: 'RCBC',
  ChinaBank: 'CHINABANK',
  Special: 'Special',
} as const;

export type PaymentMethodKey = (typeof PaymentMethodKeys)[keyof typeof PaymentMethodKeys];
export type PaymentMethod = { key: string; xenditOtherEWallets: boolean; xenditDirectDebit: boolean };

const { GrabPay, PayMaya, UnionBank, BPIBank, BDOPay, RCBCBank, ChinaBank } = PaymentMethodKeys;
const eWallets: string[] = [GrabPay, PayMaya];
const banks: string[] = [UnionBank, BPIBank, BDOPay, RCBCBank, ChinaBank];

export const PaymentMethods = Object.fromEntries(
  Object.values(PaymentMethodKeys).map((key): [string, PaymentMethod] => [
    key,
    { key, xenditOtherEWallets: eWallets.includes(key), xenditDirectDebit: banks.includes(key) },
  ]),
) as Record<PaymentMethodKey, PaymentMethod>;
