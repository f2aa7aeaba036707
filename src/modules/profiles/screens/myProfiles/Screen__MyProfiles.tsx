import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { FlatList, StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { tokenStringPluralization } from '@/core/text';

import { profileColors } from '../../components/colors';
import { ScreenNames } from '../../routeNames';
import { getUniquePatientProfiles } from '../../uniqueProfiles';
import { useUnverifiedTokens } from '../../useUnverifiedTokens';
import { NoProfiles } from './NoProfiles';
import { PersonCard } from './PersonCard';

/** Lists the people who have a patient record in this account, with their doctors. */
export function Screen__MyProfiles() {
  const patientRecords = useAppSelector((state) => state.DoctorPatientsList);
  const profiles = useMemo(() => getUniquePatientProfiles(patientRecords), [patientRecords]);
  const { unverifiedCount, hasUnverifiedTokens } = useUnverifiedTokens({ forceRefresh: true });

  return (
    <PlainScreen title="My Profiles" topBarType="default" disableScroll>
      <FlatList
        data={profiles}
        keyExtractor={({ uniqueKey }) => uniqueKey}
        renderItem={({ item: profile }) => <PersonCard profile={profile} />}
        ListHeaderComponent={hasUnverifiedTokens ? <UnverifiedBanner count={unverifiedCount} /> : undefined}
        ListEmptyComponent={NoProfiles}
        contentContainerStyle={styles.list}
      />
    </PlainScreen>
  );
}

function UnverifiedBanner({ count }: { count: number }) {
  const navigation = useNavigation();
  return (
    <Touchable onPress={() => navigation.navigate(ScreenNames.VerifyProfiles)} style={styles.banner}>
      <Icon name="clock" size={20} color={profileColors.unverified} />
      <Text xClass="Body2" style={styles.bannerText}>
        You have {count} unverified {tokenStringPluralization(count)}
      </Text>
      <Icon name="right-arrow" size={20} color={profileColors.unverifiedLight} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: Theme.Spacing.LARGE, padding: Theme.Spacing.LARGE },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Theme.Spacing.MEDIUM,
    padding: Theme.Spacing.BASE,
    borderWidth: 1,
    borderRadius: Theme.Borders.radius.default,
    borderColor: profileColors.unverifiedLight,
  },
  bannerText: { flex: 1, color: profileColors.unverified },
});
