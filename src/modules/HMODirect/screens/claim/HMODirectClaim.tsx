import type { ScreenProps } from '@/core/navigation/Route';

import { HMODirectBanner } from '../../components/HMODirectBanner';
import { MemberIDScreen } from './MemberIDScreen';

export const HMODirectClaim = ({ route }: ScreenProps<'hmodirect/claim'>) => (
  <MemberIDScreen partnercode={route.params?.partnercode} autoFocus>
    <HMODirectBanner partnerCode={route.params?.partnercode} />
  </MemberIDScreen>
);
