import type { ScreenProps } from '@/core/navigation/Route';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { MemberIDScreen } from './MemberIDScreen';

/** Asks for the member ID of a health card, to sign in with the card or to add it to the account. */
export const HMODirectClaim = ({ route }: ScreenProps<'hmodirect/claim'>) => (
  <MemberIDScreen partnercode={route.params?.partnercode} autoFocus>
    <HMODirectBanner partnerCode={route.params?.partnercode} />
  </MemberIDScreen>
);
