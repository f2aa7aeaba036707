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
import type { PartnerRecord } from './schemas';

/** A square SVG component. Set its size with `width` and `height`. */
export type Logo = FC<SvgProps>;

const supplierLogos = { medex, medex_live: medex, didazedizu: ownPharmacy, didazedizu2: ownPharmacy, devudor, variro };

const logosByCode = { ...supplierLogos, amplify, dirazoruv, tryit: tryIt, saxenda };

export const partnerImages: ByPartner<Logo> & typeof logosByCode = logosByCode;

/** The logos for the order details. Some keys differ from the partner codes. */
export const partnerIcons: ByPartner<Logo> = {
  ...supplierLogos,
  diDazedizu: ownPharmacy,
  tryIt,
  stJoseph,
  ssd: southStar,
};

export const pharmacyChainImages = { southstar: southStar, devudor, rose, stjoseph: stJoseph };

/**
 * Creates the chat user for a partner. The picture is the partner's logo in the app. If the app has no logo for the
 * partner, the picture comes from the back end.
 * @unused
 */
export function partnerUserAvatar({ partnercode, name, profile_url }: PartnerRecord) {
  const logo = partnerImages[partnercode];
  const picture = logo ?? (profile_url || null);
  return {
    __imageIsComponent: logo !== undefined,
    id: partnercode,
    _id: partnercode,
    name: name || partnerNames[partnercode] || partnercode,
    profile_url: picture,
    avatar: picture,
  };
}
