import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { storage } from '@/core/storage';
import { useAppSelector } from '@/core/store/useAppSelector';

import { HMODirectStorageKeys } from '../constants';
import { ZirariraEntryBanner } from '../zirarira/ZirariraEntryBanner';

const allBanners = [{ partnerCode: 'zirarira', Banner: ZirariraEntryBanner }];

/**
 * The insurers' banners on the home screen. If the patient has signed in with an insurer's health card, only shows the
 * banner of that insurer.
 */
export function HMODirectEntryBanner() {
  const demoPartners = useFeatureFlagSelector((flags) => flags.app_vxhmodirect?.DemoList);
  // The account's memberships and its first name arrive in the same response.
  const areMembershipsLoaded = useAppSelector(({ Account }) => Boolean(Account.details.firstname));
  const signInPartnerCode = storage.get(HMODirectStorageKeys.hmoLogin);
  const hasSignedInAsMember = Boolean(signInPartnerCode);
  // `Banner` only offers the demo to patients without a membership. To check this, it needs the memberships.
  const canOfferDemo = areMembershipsLoaded && !hasSignedInAsMember;
  const banners = allBanners.filter(({ partnerCode }) => !hasSignedInAsMember || partnerCode === signInPartnerCode);
  return banners.map(({ partnerCode, Banner }) => (
    <Banner key={partnerCode} demo={canOfferDemo && Boolean(demoPartners?.[partnerCode])} />
  ));
}
