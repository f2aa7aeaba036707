import { CommonActions, useNavigation } from '@react-navigation/native';
import Alert from '@tabler/icons/filled/alert-circle.svg';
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

const gap = 16;
const alertColor = '#FF5825';

export function ProfileTabScreen() {
  const firstname = useAppSelector((state) => state.Account.details.firstname);
  const { hasUnverifiedTokens } = useUnverifiedTokens();
  const isMember = useAvailableMemberships().length > 0;
  const hasInsurers = useFeatureFlagSelector((flags) => Boolean(flags.app_vxhmodirect?.AvailableHMOList?.length));
  const myAccount: MenuRow[] = [
    { title: firstname || 'Edit Profile', opens: ['Flow__Accounts/AccountProfile'] },
    { title: 'Profiles', opens: [ProfileScreens.MyProfiles], hasAlert: hasUnverifiedTokens },
  ];

  return (
    <View style={styles.screen}>
      <TabTopBar />
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.points}>
          <LoyaltyPointsOverviewCard />
        </View>
        <Section title="My Account" level={1} rows={myAccount} />
        {(isMember || hasInsurers) && <Section title="Medical Benefits" rows={MedicalBenefitsScreens} />}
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

function Section({ title, level, rows }: { title: string; level?: number; rows: MenuRow[] }) {
  const navigation = useNavigation();
  return (
    <View style={styles.section}>
      <Text role="heading" aria-level={level ?? 2} xClass="Body2" style={styles.title}>
        {title}
      </Text>
      {rows.map(({ title, opens: [name, params], hasAlert }, index) => (
        <View key={`${name} ${title}`} style={index > 0 && styles.divided}>
          <ProfileSectionItem
            title={title}
            onPress={() => navigation.dispatch(CommonActions.navigate(name, params))}
            tailComponent={hasAlert ? alertTail : undefined}
          />
        </View>
      ))}
    </View>
  );
}

const alertTail = () => (
  <View style={styles.tail}>
    <View role="img" aria-label="Not all verified">
      <Alert width={16} height={16} color={alertColor} />
    </View>
    <SectionChevron />
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { backgroundColor: Theme.Colors.brand.gray10 },
  content: { gap },
  points: { paddingHorizontal: 20, paddingTop: gap },
  section: { paddingHorizontal: 20, paddingVertical: 8, backgroundColor: 'white' },
  title: { paddingVertical: 8 },
  divided: { borderTopWidth: 1, borderTopColor: 'rgba(0, 0, 0, 0.05)' },
  tail: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  filler: { marginTop: -gap, backgroundColor: 'white' },
});
