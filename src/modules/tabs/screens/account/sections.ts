import type { RouteArgs } from '@/core/navigation/Route';
import { TabScreenNames } from '@/core/screenNames';
import { LINKS } from '@/modules/accounts/constants';
import { ScreenNames as WalletScreens } from '@/modules/wallet/routeNames';
import { Language } from '@/texts/Language';

export type MenuRow = { title: string; opens: RouteArgs; hasAlert?: boolean };

export const MedicalBenefitsScreens: MenuRow[] = [
  { title: 'Providers', opens: ['hmodirect/providers'] },
  { title: 'Memberships', opens: ['hmodirect/memberships'] },
];

export const ProfileFilesScreens: MenuRow[] = [
  { title: Language.get('txt083'), opens: [TabScreenNames.Files, { currentState: 'ALLFILES' }] },
  { title: Language.get('txt081'), opens: [TabScreenNames.Files, { currentState: 'PRESCRIPTIONS' }] },
  { title: Language.get('txt082'), opens: [TabScreenNames.Files, { currentState: 'LABTESTS' }] },
  { title: 'Other Notes', opens: [TabScreenNames.Files, { currentState: 'OTHERNOTES' }] },
];

export const ProfileMyWalletScreens: MenuRow[] = [
  { title: 'Gift Cards', opens: [WalletScreens.MyWallet, { selectedID: 'GiftCards' }] },
  { title: 'Coupons', opens: [WalletScreens.MyWallet, { selectedID: 'Coupons' }] },
  { title: 'Packages', opens: [WalletScreens.MyWallet, { selectedID: 'Packages' }] },
  { title: 'Rewards', opens: [WalletScreens.MyWallet, { selectedID: 'Rewards' }] },
];

export const ProfileOthersScreens: MenuRow[] = [
  { title: 'Transaction History', opens: ['Flow__Refund', {}] },
  { title: LINKS.privacy.title, opens: ['Flow__Viewers/Webview', LINKS.privacy] },
  { title: 'Help & Support', opens: ['FormScreen', { formType: 'HelpCenter' }] },
];
