import { KnownHMOPartnerHMOID, KnownHMOPartners } from '../constants';
import { ZirariraInfoBanner } from '../zirarira/ZirariraInfoBanner';

type Props = {
  /** The insurer's id in the doctor directory. */
  hmoID?: string | number;
  partnerCode?: string;
};

/**
 * The logo and name of an insurer. Only shown for insurers that have a queue, in which members wait for a doctor's
 * call.
 */
export function HMODirectBanner({ hmoID, partnerCode }: Props) {
  const isZirarira = Number(hmoID) === KnownHMOPartnerHMOID.zirarira || partnerCode === KnownHMOPartners.zirarira;
  return isZirarira ? <ZirariraInfoBanner /> : null;
}
