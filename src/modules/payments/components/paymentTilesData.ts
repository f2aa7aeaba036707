import Palette from 'fluentui-emoji/icons/flat/artist-palette.svg';
import Bank from 'fluentui-emoji/icons/flat/bank.svg';
import Card from 'fluentui-emoji/icons/flat/credit-card.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import OfficeBuilding from 'fluentui-emoji/icons/flat/office-building.svg';
import Purse from 'fluentui-emoji/icons/flat/purse.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import { Language } from '@/texts/Language';

import { PaymentMethodKeys as Keys, type PaymentMethodKey } from '../paymentMethods';

export type PaymentTile = { id: PaymentMethodKey; title: string; label: string; icon?: ComponentType<SvgProps> };

export const paymentTilesData: PaymentTile[] = [
  { id: Keys.Card, title: 'Credit/Debit Card', label: 'Pay using your credit/debit card', icon: Card },
  { id: Keys.GCash, title: Language.get('txt491'), label: 'Pay using GCash', icon: Phone },
  { id: Keys.PayMaya, title: 'Maya App', label: 'Pay using your Maya App', icon: Phone },
  { id: Keys.GrabPay, title: 'GrabPay Payment', label: 'Pay using GrabPay', icon: Purse },
  { id: Keys.UnionBank, title: 'UnionBank Online Banking', label: 'Pay using Union Bank Online Banking', icon: Bank },
  { id: Keys.BPIBank, title: 'BPI Online Banking', label: 'Pay using BPI Online Banking', icon: Bank },
  { id: Keys.BDOPay, title: 'BDO Pay', label: 'Pay using BDOPay', icon: Bank },
  { id: Keys.RCBCBank, title: 'RCBC Online Banking', label: 'Pay using RCBC Online Banking', icon: Bank },
  { id: Keys.ChinaBank, title: 'CHINABANK Online Banking', label: 'Pay using CHINABANK Online Banking', icon: Bank },
];

export const VisiblePaymentTiles: PaymentMethodKey[] = [Keys.Card, Keys.GCash, Keys.GrabPay];

/** By the method's name in lower case. */
export const SpecialPaymentMethodsData = new Map([
  ['canva', { icon: Palette }],
  ['brevimond', { icon: OfficeBuilding }],
]);
