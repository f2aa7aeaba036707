import { useNavigation } from '@react-navigation/native';
import Receipt from 'fluentui-emoji/icons/flat/receipt.svg';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { settings } from '@/core/config';
import { useModalController } from '@/core/modalStack/contexts';
import { refundFAQModal } from '@/modules/payments/components/ModalRefundFAQ';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { billTypes } from '../../constants';
import type { Bill } from '../../schemas';
import { clearedBillModal } from './ClearedBillRequestRefund';
import { amountOf, billDay, isRefunded, type ListedBill } from './listedBills';

const { purple, error, success, light, gray100 } = Theme.Colors.brand;

const refunded = { label: 'Refunded', color: purple };
const labels: Record<string, typeof refunded> = {
  [billTypes.UNSETTLED]: { label: 'Unsettled', color: error },
  [billTypes.CLEARED]: { label: 'Cleared', color: success },
  [billTypes.VOID]: { label: 'Void', color: light },
};

/** The outside form, filled in. It knows its fields by these keys. */
function refundFormOf({ token = '', patientInvoiceID = '', paymentDate = '', id }: Bill): string {
  const fields = new URLSearchParams({
    '760bb7fa-c150-4eba-a72d-74f254251be2': token,
    '9adbc076-20a5-4306-be15-d27497341e63': patientInvoiceID,
    '5007d1be-c71c-4722-b2de-2a6060ac2d35': paymentDate,
    'd381bb6a-d105-4033-bfa8-c2e28a712456': id,
  });
  return `${settings.refundFormURL}forms/refund-request-owo1ls-1?${fields}`;
}

export function RefundBillItem({ data: bill, onPay }: { data: ListedBill; onPay?: () => void }) {
  const navigation = useNavigation();
  const modals = useModalController();
  const { label, color } = (isRefunded(bill) ? refunded : labels[bill.status ?? '']) ?? {};

  const onRefundPressed = () =>
    navigation.navigate('Flow__Viewers/Webview', { url: refundFormOf(bill), title: 'Refund Request', isPayment: true });
  function action() {
    if (isRefunded(bill)) return () => modals.push(refundFAQModal);
    if (bill.status === billTypes.CLEARED) {
      return () => modals.push(clearedBillModal, { params: { bill }, options: { onRefundPressed } });
    }
    return onPay;
  }

  const isFlat = bill.status === billTypes.VOID && !isRefunded(bill);
  return (
    <ShadowPanel style={[styles.card, isFlat && styles.flat]} onPress={action()}>
      <Receipt aria-hidden width={40} height={40} />
      <View style={styles.middle}>
        <View style={styles.top}>
          <View style={styles.middle}>
            <Text xClass="_subheadMedium">From {bill.doctorData.displayname}</Text>
            <Text xClass={['gray600', 'mb10']}>
              For <Text xClass={['gray600', 'bold']}>{userMaker(bill.patientData).name}</Text>
            </Text>
          </View>
          <View style={styles.right}>
            <Text xClass="_subheadBold">{amountOf(bill)}</Text>
            <Text xClass="_bodyMedium" style={{ color }}>
              {label}
            </Text>
          </View>
        </View>
        <Text xClass={['Body3', 'gray400']}>Charged for {billDay(bill.billDate)}</Text>
        {!!bill.paymentDate && <Text xClass={['Body3', 'gray400']}>Paid on {billDay(bill.paymentDate)}</Text>}
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 8, padding: 12 },
  flat: { boxShadow: 'none', borderWidth: 1, borderColor: gray100 },
  middle: { flex: 1, gap: 2 },
  top: { flexDirection: 'row', gap: 8 },
  right: { alignItems: 'flex-end', gap: 2 },
});
