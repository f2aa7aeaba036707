import { KnownHMOPartnerHMOID, KnownHMOPartners } from '../constants';
import { ZirariraInfoBanner } from '../zirarira/ZirariraInfoBanner';

type Props = {
  /** The insurer's id in the doctor directory. */
  hmoID?: string | number;
  partnerCode?: string;
};

/** The header of an insurer's screens, with its logo and name. Only Zirarira has one. */
export function HMODirectBanner({ hmoID, partnerCode }: Props) {
  const isZirarira = Number(hmoID) === KnownHMOPartnerHMOID.zirarira || partnerCode === KnownHMOPartners.zirarira;
  return isZirarira ? <ZirariraInfoBanner /> : null;
}
