import NeutralCoin from '@tabler/icons/outline/coin.svg';
import Coin from 'fluentui-emoji/icons/flat/coin.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import { LOYALTY_POINTS_STATUSES } from '@/modules/wallet/constants';
import { getConnectedCarePartnerDetails } from '@/modules/wallet/loyalty/partners';
import type { PointItem } from '@/modules/wallet/schemas';

/** The purchase that has earned points, above its prescription. */
export function TransactionBanner(item: Partial<PointItem>) {
  const { partnerImage: Logo, partnerName } = getConnectedCarePartnerDetails(item.partnercode, item.branchcode);
  const Points = item.status === LOYALTY_POINTS_STATUSES.pending ? Coin : NeutralCoin;
  return (
    <View style={[styles.row, styles.banner]}>
      <View aria-hidden style={styles.logo}>
        <Logo width={40} height={40} />
      </View>
      <View style={styles.facts}>
        <Text xClass="Title3">{partnerName}</Text>
        <Fact label="Fulfilled" value={toPhil(item.fulfillmentdate, dateFormatShortMonth)} />
        <Fact label="Total" value={formatMoney(item.transactionamount)} />
      </View>
      <View style={styles.points}>
        <Points aria-hidden width={32} height={32} color={Theme.Colors.brand.gray200} />
        <Text xClass="Body2">{formatMoney(item.pointsearned ?? 0, '')} pts</Text>
      </View>
    </View>
  );
}

const Fact = ({ label, value }: { label: string; value: string }) => (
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
  facts: { flex: 1, gap: 2 },
  label: { width: 56 },
  points: { alignItems: 'center' },
});
