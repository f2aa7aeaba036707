import PaletteIcon from 'fluentui-emoji/icons/flat/artist-palette.svg';
import BankIcon from 'fluentui-emoji/icons/flat/bank.svg';
import CardIcon from 'fluentui-emoji/icons/flat/credit-card.svg';
import PhoneIcon from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import OfficeIcon from 'fluentui-emoji/icons/flat/office-building.svg';
import PurseIcon from 'fluentui-emoji/icons/flat/purse.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import { Language } from '@/texts/Language';

import { PaymentMethodKeys as Keys, type PaymentMethodKey } from '../paymentMethods';

export type PaymentTile = { id: PaymentMethodKey; title: string; label: string; icon?: ComponentType<SvgProps> };

export const paymentTilesData: PaymentTile[] = [
  { id: Keys.Card, title: 'Credit/Debit Card', label: 'Pay using your credit/debit card', icon: CardIcon },
  { id: Keys.GCash, title: Language.get('txt491'), label: 'Pay using GCash', icon: PhoneIcon },
  { id: Keys.PayMaya, title: 'Maya App', label: 'Pay using your Maya App', icon: PhoneIcon },
  { id: Keys.GrabPay, title: 'GrabPay Payment', label: 'Pay using GrabPay', icon: PurseIcon },
  {
    id: Keys.UnionBank,
    title: 'UnionBank Online Banking',
    label: 'Pay using Union Bank Online Banking',
    icon: BankIcon,
  },
  { id: Keys.BPIBank, title: 'BPI Online Banking', label: 'Pay using BPI Online Banking', icon: BankIcon },
  { id: Keys.BDOPay, title: 'BDO Pay', label: 'Pay using BDOPay', icon: BankIcon },
  { id: Keys.RCBCBank, title: 'RCBC Online Banking', label: 'Pay using RCBC Online Banking', icon: BankIcon },
  {
    id: Keys.ChinaBank,
    title: 'CHINABANK Online Banking',
    label: 'Pay using CHINABANK Online Banking',
    icon: BankIcon,
  },
];

/** The payment methods that the app shows. All other methods are only available on the payment gateway's page. */
export const VisiblePaymentTiles: PaymentMethodKey[] = [Keys.Card, Keys.GCash, Keys.GrabPay];

/** Payment methods that only some bills have. The keys are the names in lower case. */
export const SpecialPaymentMethodsData = new Map([
  ['canva', { icon: PaletteIcon }],
  ['brevimond', { icon: OfficeIcon }],
]);
