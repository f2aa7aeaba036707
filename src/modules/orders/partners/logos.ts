import type { FC } from 'react';
import type { SvgProps } from 'react-native-svg';

import amplify from '@/assets/partners/amplify.svg';
import devudor from '@/assets/partners/devudor.svg';
import dirazoruv from '@/assets/partners/dirazoruv.svg';
import medex from '@/assets/partners/medex.svg';
import ownPharmacy from '@/assets/partners/ownPharmacy.svg';
import rose from '@/assets/partners/rose.svg';
import saxenda from '@/assets/partners/saxenda.svg';
import southStar from '@/assets/partners/southStar.svg';
import stJoseph from '@/assets/partners/stJoseph.svg';
import tryIt from '@/assets/partners/tryIt.svg';
import variro from '@/assets/partners/variro.svg';

import { type ByPartner, partnerNames } from './constants';
import type { PartnerRecord } from './replies';

/** Square, and as large as it is told to be. */
export type Logo = FC<SvgProps>;

const suppliers = { medex, medex_live: medex, didazedizu: ownPharmacy, didazedizu2: ownPharmacy, devudor, variro };

const byCode = { ...suppliers, amplify, dirazoruv, tryit: tryIt, saxenda };

/** By partner code. */
export const partnerImages: ByPartner<Logo> & typeof byCode = byCode;

/** By the keys that an order's details use. */
export const partnerIcons: ByPartner<Logo> = { ...suppliers, diDazedizu: ownPharmacy, tryIt, stJoseph, ssd: southStar };

/** The chains that may fill an order. */
export const pharmacyChainImages = { southstar: southStar, devudor, rose, stjoseph: stJoseph };

/**
 * A partner as one side of a chat: with its logo where the app has one, else with the address of its picture.
 * @unused
 */
export function partnerUserAvatar({ partnercode, name, profile_url }: PartnerRecord) {
  const logo = partnerImages[partnercode];
  const image = logo ?? (profile_url || null);
  return {
    __imageIsComponent: logo !== undefined,
    id: partnercode,
    _id: partnercode,
    name: name || partnerNames[partnercode] || partnercode,
    profile_url: image,
    avatar: image,
  };
}
