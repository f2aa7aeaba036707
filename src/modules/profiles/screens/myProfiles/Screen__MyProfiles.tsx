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

/** The people whom the account's records are about, with their doctors. */
export function Screen__MyProfiles() {
  const records = useAppSelector((state) => state.DoctorPatientsList);
  const profiles = useMemo(() => getUniquePatientProfiles(records), [records]);
  const { unverifiedCount, hasUnverifiedTokens } = useUnverifiedTokens({ forceRefresh: true });

  return (
    <PlainScreen title="My Profiles" topBarType="default" disableScroll>
      <FlatList
        data={profiles}
        keyExtractor={({ uniqueKey }) => uniqueKey}
        renderItem={({ item }) => <PersonCard profile={item} />}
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
      <Text xClass="Body2" style={styles.words}>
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
  words: { flex: 1, color: profileColors.unverified },
});
