import { CommonActions, useNavigation } from '@react-navigation/native';
import WarningIcon from '@tabler/icons/filled/alert-circle.svg';
import { ScrollView, StyleSheet, View } from 'react-native';

import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { BottomBarFiller } from '@/components/widgets/BottomBarFiller';
import { ProfileSectionItem, SectionChevron } from '@/components/widgets/ProfileSectionItem';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useAvailableMemberships } from '@/modules/HMODirect/useAvailableMemberships';
import { ScreenNames as ProfileScreens } from '@/modules/profiles/routeNames';
import { useUnverifiedTokens } from '@/modules/profiles/useUnverifiedTokens';
import { LoyaltyPointsOverviewCard } from '@/modules/wallet/cards/LoyaltyPointsOverviewCard';

import { TabTopBar } from '../TabTopBar';
import { CodePushVersionChecker } from './CodePushVersionChecker';
import {
  MedicalBenefitsScreens,
  type MenuRow,
  ProfileFilesScreens,
  ProfileMyWalletScreens,
  ProfileOthersScreens,
} from './sections';

const sectionGap = 16;
const alertColor = '#FF5825';

export function ProfileTabScreen() {
  const firstname = useAppSelector((state) => state.Account.details.firstname);
  const { hasUnverifiedTokens } = useUnverifiedTokens();
  const memberships = useAvailableMemberships();
  const hasInsurers = useFeatureFlagSelector((flags) => Boolean(flags.app_vxhmodirect?.AvailableHMOList?.length));
  const hasMedicalBenefits = memberships.length > 0 || hasInsurers;
  const accountRows: MenuRow[] = [
    { title: firstname || 'Edit Profile', route: ['Flow__Accounts/AccountProfile'] },
    { title: 'Profiles', route: [ProfileScreens.MyProfiles], hasUnverifiedProfiles: hasUnverifiedTokens },
  ];

  return (
    <View style={styles.screen}>
      <TabTopBar />
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.points}>
          <LoyaltyPointsOverviewCard />
        </View>
        <Section title="My Account" headingLevel={1} rows={accountRows} />
        {hasMedicalBenefits && <Section title="Medical Benefits" rows={MedicalBenefitsScreens} />}
        <Section title="My Files" rows={ProfileFilesScreens} />
        <Section title="My Wallet" rows={ProfileMyWalletScreens} />
        <BelowTheFold>
          <Section title="Others" rows={ProfileOthersScreens} />
          <View style={styles.section}>
            <CodePushVersionChecker />
          </View>
        </BelowTheFold>
        <BottomBarFiller style={styles.filler} />
      </ScrollView>
    </View>
  );
}

type SectionProps = { title: string; headingLevel?: number; rows: MenuRow[] };

function Section({ title: sectionTitle, headingLevel = 2, rows }: SectionProps) {
  const navigation = useNavigation();
  return (
    <View style={styles.section}>
      <Text role="heading" aria-level={headingLevel} xClass="Body2" style={styles.title}>
        {sectionTitle}
      </Text>
      {rows.map(({ title, route: [routeName, params], hasUnverifiedProfiles }, index) => (
        <View key={`${routeName} ${title}`} style={index > 0 && styles.divided}>
          <ProfileSectionItem
            title={title}
            onPress={() => navigation.dispatch(CommonActions.navigate(routeName, params))}
            tailComponent={hasUnverifiedProfiles ? renderWarningAndChevron : undefined}
          />
        </View>
      ))}
    </View>
  );
}

const renderWarningAndChevron = () => (
  <View style={styles.tail}>
    <View role="img" aria-label="Not all verified">
      <WarningIcon width={16} height={16} color={alertColor} />
    </View>
    <SectionChevron />
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { backgroundColor: Theme.Colors.brand.gray10 },
  content: { gap: sectionGap },
  points: { paddingHorizontal: 20, paddingTop: sectionGap },
  section: { paddingHorizontal: 20, paddingVertical: 8, backgroundColor: 'white' },
  title: { paddingVertical: 8 },
  divided: { borderTopWidth: 1, borderTopColor: 'rgba(0, 0, 0, 0.05)' },
  tail: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  filler: { marginTop: -sectionGap, backgroundColor: 'white' },
});
