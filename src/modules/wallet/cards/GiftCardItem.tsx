/*
 * Shows a gift card in one of two forms. An active card becomes a `CouponItem` that reports its
 * redeem code when pressed, and an inactive one becomes a plain panel without a press handler. The
 * caller decides through `isActive`, because the card's own status is not checked here.
 */
import { StyleSheet } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';

import { RedeemableTypes } from '../constants';
import type { WalletRedeemable } from '../schemas';
import { CouponItem } from './CouponItem';
import { getGiftCardStatusText } from './cardTexts';

type Props = { giftCardData: WalletRedeemable; isActive?: boolean; onPress?: (redeemCode: string) => void };

/**
 * `||` makes an empty name fall back to `short_name` too, not just a missing one.
 */
export function GiftCardItem({ giftCardData: card, isActive = true, onPress }: Props) {
  if (!isActive) return <GiftCardItemDisabled card={card} />;
  return (
    <CouponItem
      type={RedeemableTypes.GiftCard}
      title={card.name || card.short_name}
      addedDate={card.issued_on}
      expiryDate={card.match_criteria?.txn_validity_date_end}
      lastUsedDate={card.used_on}
      redeemCode={card.redeem_code}
      onPress={onPress}
    />
  );
}

/**
 * The amount follows the name in brackets, so a `discount_fixed` of 500 gives "(₱500.00)".
 */
const GiftCardItemDisabled = ({ card }: { card: WalletRedeemable }) => (
  <ShadowPanel aria-disabled style={styles.panel}>
    <Text xClass={['Title1', 'gray200']}>
      {card.name} ({formatMoney(card.usage?.discount_fixed)})
    </Text>
    <Text xClass={['Body6', 'gray200', 'bold']}>{getGiftCardStatusText(card)}</Text>
    <Text xClass={['Body6', 'gray100', 'bold']}>Ref. No. {card.ref_no}</Text>
  </ShadowPanel>
);

const styles = StyleSheet.create({ panel: { gap: 6, padding: 16 } });
