import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { storage } from '@/core/storage';
import { useAppSelector } from '@/core/store/useAppSelector';

import { HMODirectStorageKeys } from '../constants';
import { ZirariraEntryBanner } from '../zirarira/ZirariraEntryBanner';

const banners = [{ partnerCode: 'zirarira', Banner: ZirariraEntryBanner }];

/** The insurers' banners on the home screen; who has signed in with a health card sees that insurer's alone. */
export function HMODirectEntryBanner() {
  const demos = useFeatureFlagSelector((flags) => flags.app_vxhmodirect?.DemoList);
  // Before that nobody knows who is a member, and a member's place must be a real one.
  const isAccountKnown = useAppSelector(({ Account }) => Boolean(Account.details.firstname));
  const own = storage.get(HMODirectStorageKeys.hmoLogin);
  const hasDemo = (partnerCode: string) => isAccountKnown && !own && Boolean(demos?.[partnerCode]);
  return banners
    .filter(({ partnerCode }) => !own || partnerCode === own)
    .map(({ partnerCode, Banner }) => <Banner key={partnerCode} demo={hasDemo(partnerCode)} />);
}
