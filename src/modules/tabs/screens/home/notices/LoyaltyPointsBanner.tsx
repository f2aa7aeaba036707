import { useNavigation } from '@react-navigation/native';
import Coin from 'fluentui-emoji/icons/flat/coin.svg';
import { useEffect } from 'react';

import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AnimatedStar } from '@/modules/wallet/components/AnimatedStar';
import { useLoyaltyPoints } from '@/modules/wallet/loyalty/useLoyaltyPoints';
import { ScreenNames } from '@/modules/wallet/routeNames';

import { NoticePanel } from './NoticePanel';

const captionStyle = { color: '#6A6EF6' };

const coinPicture = (
  <>
    <Coin width={40} height={40} />
    <AnimatedStar size={16} delayMs={250} fill="#CACCFF" style={{ position: 'absolute', top: -8, right: -8 }} />
    <AnimatedStar size={6} delayMs={500} fill="#9396FF" style={{ position: 'absolute', top: 0, left: -4 }} />
    <AnimatedStar size={8} delayMs={350} fill="#B8BAFF" style={{ position: 'absolute', bottom: -2, right: -4 }} />
  </>
);

/** Shows how many loyalty points the patient can claim. */
export function LoyaltyPointsBanner() {
  const navigation = useNavigation();
  const unclaimedPoints = useUnclaimedPoints();
  if (unclaimedPoints <= 0) return null;
  return (
    <NoticePanel picture={coinPicture} onPress={() => navigation.navigate(ScreenNames.LoyaltyDashboard)}>
      <Text xClass="Body5" style={captionStyle}>
        Rewards Points
      </Text>
      <Text xClass="Title4">
        You have <Text xClass={['Title4', 'bold', 'dodgerBlue']}>{formatMoney(unclaimedPoints, '')}</Text> points to
        claim!
      </Text>
    </NoticePanel>
  );
}

const settingKey = 'home__pointsToClaim';

/**
 * Returns the number of points that the patient can claim, and saves it in the settings. Until the points are loaded,
 * returns the saved number, so that the banner doesn't appear late and move the consultations down.
 */
function useUnclaimedPoints(): number {
  const { unclaimedPoints: latestPoints, refreshing, hasFailed } = useLoyaltyPoints({ forceRefresh: true });
  const savedPoints = useAppSelector((state) => Number(state.System.settings[settingKey]) || 0);
  // Until the points are loaded, `latestPoints` is 0.
  const arePointsMissing = latestPoints === 0 && (refreshing || hasFailed);
  const unclaimedPoints = arePointsMissing ? savedPoints : latestPoints;
  useEffect(() => {
    store.dispatch(System.updateSettings(settingKey, unclaimedPoints));
  }, [unclaimedPoints]);
  return unclaimedPoints;
}
