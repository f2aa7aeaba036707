/*
 * Shows the points balance from `useLoyaltyPoints` in a panel that opens the loyalty dashboard.
 * The right end holds a badge with twinkling stars while there are unclaimed points, and a chevron
 * otherwise. The number `unclaimedPoints` makes that choice, and its formatted text is what the
 * badge prints.
 */
import { useNavigation } from '@react-navigation/native';
import Chevron from '@tabler/icons/outline/chevron-right.svg';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { AnimatedStar } from '../components/AnimatedStar';
import { useLoyaltyPoints } from '../loyalty/useLoyaltyPoints';
import { ScreenNames } from '../routeNames';
import { WalletIcon } from './WalletIcon';

const { gray600, dodgerblue, translucentBlue } = Theme.Colors.brand;

export function LoyaltyPointsOverviewCard() {
  const navigation = useNavigation();
  const { formattedPoints, unclaimedPoints, formattedUnclaimedPoints } = useLoyaltyPoints({ forceRefresh: true });
  // With `pop`, navigation goes back to a dashboard that is already in the stack instead of adding
  // a second one.
  return (
    <ShadowPanel
      style={styles.card}
      onPress={() => navigation.navigate(ScreenNames.LoyaltyDashboard, undefined, { pop: true })}
    >
      <WalletIcon name="coin" size={50} />
      <View style={styles.balance}>
        <Text xClass={['Headline3', 'purple']}>{formattedPoints}</Text>
        <Text xClass={['Body1', 'gray600']}>Available Points</Text>
      </View>
      {unclaimedPoints > 0 ? (
        <UnclaimedPointsBadge formattedPoints={formattedUnclaimedPoints} />
      ) : (
        <Chevron aria-hidden width={24} height={24} color={gray600} />
      )}
    </ShadowPanel>
  );
}

/**
 * The sizes must differ, because `UnclaimedPointsBadge` uses them as React keys. Negative offsets
 * let a star stick out over the edge of the badge.
 */
const stars = [
  { size: 8, delayMs: 50, position: { left: 18, bottom: -11 } },
  { size: 10, delayMs: 250, position: { left: -9, top: -3 } },
  { size: 14, delayMs: 100, position: { right: -8, top: -10 } },
];

/**
 * Five twinkles of 900 ms keep each star moving for 4.5 seconds after its delay. With a `maxScale`
 * of 1, a twinkle aims for the normal size and not for the larger default peak.
 */
const UnclaimedPointsBadge = ({ formattedPoints }: { formattedPoints: string }) => (
  <View style={styles.badge}>
    <Text xClass={['Body5', 'white']}>+{formattedPoints}</Text>
    {stars.map(({ position, ...starProps }) => (
      <AnimatedStar
        key={starProps.size}
        {...starProps}
        fill={translucentBlue}
        maxScale={1}
        animationReps={5}
        style={{ position: 'absolute', ...position }}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 14,
    boxShadow: '0px 0px 15px #403D8826',
  },
  balance: { flex: 1 },
  badge: { paddingHorizontal: 10, paddingVertical: 6, borderRadius: 999, backgroundColor: dodgerblue },
});
