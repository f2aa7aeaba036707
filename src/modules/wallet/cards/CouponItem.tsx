/*
 * Draws one wallet coupon as a pressable card, with the icon and validity on the left and the
 * title and a detail line on the right. `WalletCouponItem` maps a wallet record to these props and
 * asks `isCouponActive` once, so that the colours and the blocked press of such a card agree.
 * `CouponItem` itself treats the two as separate props, and `GiftCardItem` also builds on it.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

import { type RedeemableType, RedeemableTypes } from '../constants';
import { isCouponActive } from '../redeemables';
import type { WalletRedeemable } from '../schemas';
import { CouponLayout } from './CouponLayout';
import { type CardValidity, formatShortDate, getValidityLines } from './cardTexts';
import { WalletIcon } from './WalletIcon';

type Props = CardValidity & {
  title?: string;
  /**
   * Takes the place of `description` when both are set.
   */
  addedDate?: string;
  description?: string;
  type?: RedeemableType;
  redeemCode?: string;
  onPress?: (redeemCode: string) => void;
  /**
   * Blocks the press only. The grey look comes from `isActive`.
   */
  disabled?: boolean;
};

export function CouponItem(props: Props) {
  const { title, addedDate, description, type, redeemCode = '', onPress, disabled, isActive = true } = props;
  const textColor = isActive ? 'darkText' : 'gray400';
  const iconName = type === RedeemableTypes.GiftCard ? 'gift' : 'coupon';
  // The label and the date share one text with a line break between them, for example "Expiry:"
  // above "Mar 4, 2020".
  const validityText = getValidityLines(props).join('\n');
  const iconAndValidity = (
    <>
      <WalletIcon name={iconName} size={35} isActive={isActive} />
      <Text xClass={['Label2', 'gray400', 'textCenter']}>{validityText}</Text>
    </>
  );
  return (
    <Touchable onPress={disabled ? undefined : () => onPress?.(redeemCode)}>
      <CouponLayout leftArea={iconAndValidity} rightAreaStyle={styles.texts}>
        <Text xClass={['Title3', textColor]} numberOfLines={1}>
          {title}
        </Text>
        <Text xClass={['Body6', textColor, 'textCenter']} numberOfLines={2}>
          {addedDate ? `Added on ${formatShortDate(addedDate)}` : description}
        </Text>
      </CouponLayout>
    </Touchable>
  );
}

/**
 * Passes no `type`, so the card gets the coupon icon.
 */
export function WalletCouponItem({ coupon, onPress }: { coupon: WalletRedeemable } & Pick<Props, 'onPress'>) {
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

const styles = StyleSheet.create({ texts: { gap: 4 } });
