import type { RouteArgs } from '@/core/navigation/Route';
import { TabScreenNames } from '@/core/screenNames';
import { LINKS } from '@/modules/accounts/constants';
import { ScreenNames as WalletScreens } from '@/modules/wallet/routeNames';
import { Language } from '@/texts/Language';

/** A row of the Account tab that opens another screen. */
export type MenuRow = {
  title: string;
  route: RouteArgs;
  /** Whether to show the warning icon "Not all verified". */
  hasUnverifiedProfiles?: boolean;
};

export const MedicalBenefitsScreens: MenuRow[] = [
  { title: 'Providers', route: ['hmodirect/providers'] },
  { title: 'Memberships', route: ['hmodirect/memberships'] },
];

export const ProfileFilesScreens: MenuRow[] = [
  { title: Language.get('txt083'), route: [TabScreenNames.Files, { currentState: 'ALLFILES' }] },
  { title: Language.get('txt081'), route: [TabScreenNames.Files, { currentState: 'PRESCRIPTIONS' }] },
  { title: Language.get('txt082'), route: [TabScreenNames.Files, { currentState: 'LABTESTS' }] },
  { title: 'Other Notes', route: [TabScreenNames.Files, { currentState: 'OTHERNOTES' }] },
];

export const ProfileMyWalletScreens: MenuRow[] = [
  { title: 'Gift Cards', route: [WalletScreens.MyWallet, { selectedID: 'GiftCards' }] },
  { title: 'Coupons', route: [WalletScreens.MyWallet, { selectedID: 'Coupons' }] },
  { title: 'Packages', route: [WalletScreens.MyWallet, { selectedID: 'Packages' }] },
  { title: 'Rewards', route: [WalletScreens.MyWallet, { selectedID: 'Rewards' }] },
];

export const ProfileOthersScreens: MenuRow[] = [
  { title: 'Transaction History', route: ['Flow__Refund', {}] },
  { title: LINKS.privacy.title, route: ['Flow__Viewers/Webview', LINKS.privacy] },
  { title: 'Help & Support', route: ['FormScreen', { formType: 'HelpCenter' }] },
];
