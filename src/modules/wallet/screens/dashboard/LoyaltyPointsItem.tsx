/*
 * Draws one purchase in the list of loyalty points: the points on the left, and the partner, date,
 * amount and claim state on the right. It keeps no state of its own. Pressing the card or claiming
 * passes the purchase's id to the callbacks of the parent, which does the work and supplies the
 * changed item.
 */
import Calendar from '@tabler/icons/outline/calendar.svg';
import Check from '@tabler/icons/outline/check.svg';
import Receipt from '@tabler/icons/outline/receipt.svg';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { formatMoney } from '@/core/money';

import { CouponLayout } from '../../cards/CouponLayout';
import { formatShortDate } from '../../cards/cardTexts';
import { WalletIcon } from '../../cards/WalletIcon';
import { LOYALTY_POINTS_STATUSES } from '../../constants';
import { getConnectedCarePartnerDetails } from '../../loyalty/partners';
import type { PointItem } from '../../schemas';

/**
 * The fields of the purchase are props themselves, so the parent can spread an item. Both
 * callbacks get its `id`.
 */
type Props = PointItem & { onPress: (id: string) => void; onClaim: (id: string) => void };

export function LoyaltyPointsItem({ id, onPress, onClaim, ...item }: Props) {
  // Decides both the look of the coin and whether there is a button, so points can be claimed here
  // only while they are pending.
  const isPending = item.status === LOYALTY_POINTS_STATUSES.pending;
  // Both codes are optional in a `PointItem`, so the lookup can be called with `undefined`.
  const partner = getConnectedCarePartnerDetails(item.partnercode, item.branchcode);
  // Shared by the outer and the inner `Touchable`, so touch, keyboard and screen reader all open
  // the same purchase.
  const openItem = () => onPress(id);
  const pointsArea = (
    <>
      <WalletIcon name="coin" size={32} isActive={isPending} />
      <Text xClass={['Body2', 'textCenter']}>{formatMoney(item.pointsearned, '')}</Text>
      <Text xClass={['Body1', 'textCenter']}>pts</Text>
    </>
  );

  // The whole card reacts to touch. Screen readers and the keyboard use the inner `Touchable`.
  return (
    <Touchable {...accessibleGroupProps} onPress={openItem}>
      <CouponLayout leftArea={pointsArea} rightAreaStyle={styles.rightArea}>
        <Touchable style={styles.row} onPress={openItem}>
          <partner.partnerImage aria-hidden width={40} height={40} />
          <View style={styles.fill}>
            <Text xClass="Body2">{partner.partnerName}</Text>
            <Text xClass="Body3">{partner.branchName}</Text>
          </View>
        </Touchable>
        <View style={styles.row}>
          <View style={styles.fill}>
            <IconText icon={Calendar} text={formatShortDate(item.fulfillmentdate)} />
            <IconText icon={Receipt} text={formatMoney(item.transactionamount)} />
          </View>
          {isPending ? (
            <Button
              xClass={['btn004Blue', 'titleCase']}
              style={styles.claimButton}
              title="Claim"
              onPress={() => onClaim(id)}
            />
          ) : (
            <View style={styles.iconText}>
              <Check {...iconProps} />
              <Text xClass={['Body5', 'gray600', 'textCapitalize']}>Claimed</Text>
            </View>
          )}
        </View>
      </CouponLayout>
    </Touchable>
  );
}

/**
 * The icons are hidden from screen readers because the text beside them carries the meaning. This
 * constant and `IconText` can stand below the component, since they are read when it renders,
 * after the module has loaded.
 */
const iconProps = { 'aria-hidden': true, width: 14, height: 14, color: Theme.Colors.brand.gray400 };

/**
 * `icon` is renamed to `Icon` because JSX treats a tag in lower case as a built-in element, not as
 * a component.
 */
const IconText = ({ icon: Icon, text }: { icon: ComponentType<SvgProps>; text: string }) => (
  <View style={styles.iconText}>
    <Icon {...iconProps} />
    <Text xClass={['Body3', 'gray600']}>{text}</Text>
  </View>
);

/**
 * `fill` takes the width that is left over, which pushes the button or the claimed label to the
 * right edge.
 */
const styles = StyleSheet.create({
  rightArea: { alignItems: 'stretch', gap: 10, paddingRight: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1, gap: 2 },
  iconText: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  claimButton: { minWidth: 0, paddingHorizontal: 12 },
});
