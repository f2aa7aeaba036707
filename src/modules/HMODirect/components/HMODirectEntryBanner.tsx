import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { storage } from '@/core/storage';

import { HMODirectStorageKeys } from '../constants';
import { ZirariraEntryBanner } from '../zirarira/ZirariraEntryBanner';

const banners = [{ partnerCode: 'zirarira', Banner: ZirariraEntryBanner }];

/** The insurers' banners on the home screen; who has signed in with a health card sees that insurer's alone. */
export function HMODirectEntryBanner() {
  const demos = useFeatureFlagSelector((flags) => flags.app_vxhmodirect?.DemoList);
  const own = storage.get(HMODirectStorageKeys.hmoLogin);
  return banners
    .filter(({ partnerCode }) => !own || partnerCode === own)
    .map(({ partnerCode, Banner }) => <Banner key={partnerCode} demo={!own && Boolean(demos?.[partnerCode])} />);
}
