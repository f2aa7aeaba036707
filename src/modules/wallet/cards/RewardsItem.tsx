import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { useAppSelector } from '@/core/store/useAppSelector';

import { RedeemableTypes } from '../constants';
import type { RewardItem } from '../loyalty/useRedeemableRewards';
import { ScreenNames } from '../routeNames';
import { CouponLayout } from './CouponLayout';
import { WalletPicture } from './WalletPicture';

type Props = Partial<RewardItem> & { disabled?: boolean };

export function RewardsItem({ points = 0, title, description, redeem_code = '', disabled }: Props) {
  const navigation = useNavigation();
  const isAffordable = useAppSelector((state) => state.Wallet.account.loyaltypoints >= points);
  const open = () =>
    navigation.navigate(
      ScreenNames.RedeemableDetail,
      { type: RedeemableTypes.Reward, redeemCode: redeem_code },
      { pop: true, merge: true },
    );

  const stubTone = isAffordable ? 'rgbBlack' : 'gray400';
  const tone = isAffordable ? 'darkText' : 'gray400';
  const stub = (
    <>
      <WalletPicture of="coin" size={32} isActive={isAffordable} />
      <Text xClass={['Body2', 'textCenter', stubTone]}>{points}</Text>
      <Text xClass={['Body1', 'textCenter', stubTone]}>pts</Text>
    </>
  );
  return (
    <Touchable onPress={isAffordable && !disabled ? open : undefined}>
      <CouponLayout leftArea={stub} rightAreaStyle={styles.words}>
        <Text xClass={['Title3', tone]} numberOfLines={1}>
          {title}
        </Text>
        <Text xClass={['Body6', tone, 'textCenter']} numberOfLines={2}>
          {description}
        </Text>
      </CouponLayout>
    </Touchable>
  );
}

const styles = StyleSheet.create({ words: { gap: 4, paddingLeft: 16, paddingRight: 16 } });
