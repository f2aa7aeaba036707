/*
 * Adds a second way to sign in, below an "OR" divider, which leads to the `hmodirect/providers`
 * route. The feature flags decide on each render whether any of it appears, so the parent can
 * include the component unconditionally.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Divider } from '@/components/widgets/dividers/Divider';
import { StretchIn } from '@/components/widgets/motion/StretchIn';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';

/**
 * An SVG path: the card's outline, a stripe across it, a short line at the left and a plus sign at
 * the right.
 */
const cardPath = 'M3 6h18v12H3zM3 10h18M7 14.5h4M17 12.5v4M15 14.5h4';

/** The button for signing in with a health card. Only shown if a feature flag lists insurers. */
export function HasMembershipLogin() {
  const navigation = useNavigation();
  // Missing flags, a missing list and an empty list all count as no insurers.
  const hasInsurers = useFeatureFlagSelector((flags) => Boolean(flags.app_vxhmodirect?.AvailableHMOList?.length));
  if (!hasInsurers) return null;
  return (
    <StretchIn style={styles.container}>
      <Divider title="OR" />
      <Touchable onPress={() => navigation.navigate('hmodirect/providers')} style={styles.button}>
        <LineIcon path={cardPath} width={24} height={24} fill={Theme.Colors.brand.primary} />
        <Text xClass="Body2">Health Card Member Login</Text>
      </Touchable>
    </StretchIn>
  );
}

/**
 * The radius of 22 is half the minimum height of 44, which makes the button's ends round.
 */
const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: Theme.Spacing.SMALL },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.MEDIUM,
    width: '100%',
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: Theme.Colors.brand.gray200,
  },
});
