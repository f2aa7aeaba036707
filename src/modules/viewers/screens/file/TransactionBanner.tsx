/*
 * Draws one purchase as a row: the partner's logo, then the name with date and total, then the
 * points. The partner and branch codes are looked up to get the logo and name, and the status
 * chooses the coin. There is no state, so the whole row follows from the props of the current
 * render.
 */
import OutlinedCoin from '@tabler/icons/outline/coin.svg';
import ColoredCoin from 'fluentui-emoji/icons/flat/coin.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import { LOYALTY_POINTS_STATUSES } from '@/modules/wallet/constants';
import { getConnectedCarePartnerDetails } from '@/modules/wallet/loyalty/partners';
import type { PointItem } from '@/modules/wallet/schemas';

/** Shows the purchase with which the patient earned loyalty points. */
export function TransactionBanner(purchase: Partial<PointItem>) {
  const { partnercode, branchcode, status, fulfillmentdate, transactionamount, pointsearned } = purchase;
  // The logo gets a capitalised name because JSX treats a lower-case tag as a built-in element and
  // not as a component.
  const { partnerImage: PartnerLogo, partnerName } = getConnectedCarePartnerDetails(partnercode, branchcode);
  // Any other status, and also an undefined one, leads to the grey outlined coin.
  const canClaimPoints = status === LOYALTY_POINTS_STATUSES.pending;
  const noCurrencySymbol = '';
  // Undefined points count as 0, so the row still shows a number in front of "pts".
  const points = formatMoney(pointsearned ?? 0, noCurrencySymbol);
  return (
    <View style={[styles.row, styles.banner]}>
      <View aria-hidden style={styles.logo}>
        <PartnerLogo width={40} height={40} />
      </View>
      <View style={styles.details}>
        <Text xClass="Title3">{partnerName}</Text>
        <Detail label="Fulfilled" value={toPhil(fulfillmentdate, dateFormatShortMonth)} />
        <Detail label="Total" value={formatMoney(transactionamount)} />
      </View>
      <View style={styles.points}>
        {canClaimPoints ? (
          <ColoredCoin aria-hidden width={32} height={32} />
        ) : (
          <OutlinedCoin aria-hidden width={32} height={32} color={Theme.Colors.brand.gray200} />
        )}
        <Text xClass="Body2">{points} pts</Text>
      </View>
    </View>
  );
}

/**
 * The fixed label width makes the values of both rows start at the same horizontal position.
 */
const Detail = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.row}>
    <Text xClass={['Body3', 'gray400']} style={styles.label}>
      {label}
    </Text>
    <Text xClass="Body3">{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  banner: { paddingVertical: 12, paddingHorizontal: 20, backgroundColor: 'white' },
  logo: { borderRadius: 8, overflow: 'hidden' },
  details: { flex: 1, gap: 2 },
  label: { width: 56 },
  points: { alignItems: 'center' },
});
