import { KnownHMOPartnerHMOID, KnownHMOPartners } from '../constants';
import { ZirariraInfoBanner } from '../zirarira/ZirariraInfoBanner';

type Props = {
  /** The insurer's id in the doctor directory. */
  hmoID?: string | number;
  partnerCode?: string;
};

/** Shows the insurer's logo and name. */
export function HMODirectBanner({ hmoID, partnerCode }: Props) {
  const isZirarira = Number(hmoID) === KnownHMOPartnerHMOID.zirarira || partnerCode === KnownHMOPartners.zirarira;
  return isZirarira ? <ZirariraInfoBanner /> : null;
}
