import { KnownHMOPartnerHMOID, KnownHMOPartners } from '../constants';
import { ZirariraInfoBanner } from '../zirarira/ZirariraInfoBanner';

/** An insurer's seal, by its id in the directory or its partner code. */
export const HMODirectBanner = ({ hmoID, partnerCode }: { hmoID?: string | number; partnerCode?: string }) =>
  Number(hmoID) === KnownHMOPartnerHMOID.zirarira || partnerCode === KnownHMOPartners.zirarira ? (
    <ZirariraInfoBanner />
  ) : null;
