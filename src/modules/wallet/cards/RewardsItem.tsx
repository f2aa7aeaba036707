/*
 * Shows a reward with its price in points, and compares that price with the balance in the store.
 * A reward that costs more than the balance turns grey and can't be pressed. Otherwise a press
 * opens the detail screen with the reward's redeem code.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useAppSelector } from '@/core/store/useAppSelector';

import { RedeemableTypes } from '../constants';
import type { RewardItem } from '../loyalty/useRedeemableRewards';
import { ScreenNames } from '../routeNames';
import { CouponLayout } from './CouponLayout';
import { WalletIcon } from './WalletIcon';

type Props = Partial<RewardItem> & { disabled?: boolean };

export function RewardsItem({ points: price = 0, title, description, redeem_code = '', disabled }: Props) {
  const navigation = useNavigation();
  // A balance equal to the price is enough: 100 points buy a reward of 100, but 99 don't. A reward
  // without `points` has the price 0.
  const isAffordable = useAppSelector((state) => state.Wallet.account.loyaltypoints >= price);
  // `pop` returns to a detail screen that is already in the stack, and `merge` combines these
  // params with the ones it has.
  const openReward = () =>
    navigation.navigate(
      ScreenNames.RedeemableDetail,
      { type: RedeemableTypes.Reward, redeemCode: redeem_code },
      { pop: true, merge: true },
    );

  const priceColor = isAffordable ? 'rgbBlack' : 'gray400';
  const textColor = isAffordable ? 'darkText' : 'gray400';
  const priceArea = (
    <>
      <WalletIcon name="coin" size={32} isActive={isAffordable} />
      <Text xClass={['Body2', 'textCenter', priceColor]}>{price}</Text>
      <Text xClass={['Body1', 'textCenter', priceColor]}>pts</Text>
    </>
  );
  // `disabled` stops the press without changing the colours, which depend on the balance alone.
  const isPressable = isAffordable && !disabled;
  return (
    <Touchable onPress={isPressable ? openReward : undefined}>
      <CouponLayout leftArea={priceArea} rightAreaStyle={styles.texts}>
        <Text xClass={['Title3', textColor]} numberOfLines={1}>
          {title}
        </Text>
        <Text xClass={['Body6', textColor, 'textCenter']} numberOfLines={2}>
          {description}
        </Text>
      </CouponLayout>
    </Touchable>
  );
}

const styles = StyleSheet.create({ texts: { gap: 4, paddingLeft: 16, paddingRight: 16 } });
