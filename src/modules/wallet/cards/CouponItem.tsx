import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

import { type RedeemableType, RedeemableTypes } from '../constants';
import { isCouponActive } from '../redeemables';
import type { WalletRedeemable } from '../replies';
import { CouponLayout } from './CouponLayout';
import { dayText, stubLines, type Validity } from './cardTexts';
import { WalletPicture } from './WalletPicture';

type Props = Validity & {
  title?: string;
  addedDate?: string;
  description?: string;
  type?: RedeemableType;
  redeemCode?: string;
  onPress?: (redeemCode: string) => void;
  disabled?: boolean;
};

/** A coupon, or a gift card that can be used. */
export function CouponItem({ title, addedDate, description, type, redeemCode = '', onPress, ...card }: Props) {
  const looksActive = card.isActive !== false;
  const tone = looksActive ? 'darkText' : 'gray400';
  const stub = (
    <>
      <WalletPicture of={type === RedeemableTypes.GiftCard ? 'gift' : 'coupon'} size={35} isActive={looksActive} />
      <Text xClass={['Label2', 'gray400', 'textCenter']}>{stubLines(card).join('\n')}</Text>
    </>
  );
  return (
    <Touchable onPress={card.disabled ? undefined : () => onPress?.(redeemCode)}>
      <CouponLayout leftArea={stub} rightAreaStyle={styles.words}>
        <Text xClass={['Title3', tone]} numberOfLines={1}>
          {title}
        </Text>
        <Text xClass={['Body6', tone, 'textCenter']} numberOfLines={2}>
          {addedDate ? `Added on ${dayText(addedDate)}` : description}
        </Text>
      </CouponLayout>
    </Touchable>
  );
}

export function WalletCoupon({ coupon, onPress }: { coupon: WalletRedeemable } & Pick<Props, 'onPress'>) {
  const isActive = isCouponActive(coupon);
  return (
    <CouponItem
      title={coupon.name}
      addedDate={coupon.created_on}
      description={coupon.description}
      expiryDate={coupon.match_criteria?.txn_validity_date_end}
      lastUsedDate={coupon.last_used_on}
      redeemCode={coupon.redeem_code}
      isActive={isActive}
      disabled={!isActive}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({ words: { gap: 4 } });
