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
import { formatBillAmount, formatBillDate, isRefunded, type ListedBill } from './billList';
import { clearedBillModal } from './ClearedBillRequestRefund';

const { purple, error, success, light, gray100 } = Theme.Colors.brand;

type StatusLabel = { text: string; color: string };

const refundedLabel: StatusLabel = { text: 'Refunded', color: purple };
const labelsByStatus: Partial<Record<string, StatusLabel>> = {
  [billTypes.UNSETTLED]: { text: 'Unsettled', color: error },
  [billTypes.CLEARED]: { text: 'Cleared', color: success },
  [billTypes.VOID]: { text: 'Void', color: light },
};

/** Returns the URL of the refund form with the bill's data. The form identifies its fields by these UUIDs. */
function createRefundFormURL({ token = '', patientInvoiceID = '', paymentDate = '', id }: Bill): string {
  const fields = new URLSearchParams({
    '760bb7fa-c150-4eba-a72d-74f254251be2': token,
    '9adbc076-20a5-4306-be15-d27497341e63': patientInvoiceID,
    '5007d1be-c71c-4722-b2de-2a6060ac2d35': paymentDate,
    'd381bb6a-d105-4033-bfa8-c2e28a712456': id,
  });
  return `${settings.refundFormURL}forms/refund-request-owo1ls-1?${fields}`;
}

/** Returns a function that opens the payment page or refund information, or undefined if the bill has neither. */
function usePaymentOrRefund(bill: ListedBill, onPay?: () => void) {
  const navigation = useNavigation();
  const modals = useModalController();
  const openRefundForm = () => {
    const url = createRefundFormURL(bill);
    navigation.navigate('Flow__Viewers/Webview', { url, title: 'Refund Request', isPayment: true });
  };

  if (isRefunded(bill)) return () => modals.push(refundFAQModal);
  if (bill.status === billTypes.CLEARED) {
    return () => modals.push(clearedBillModal, { params: { bill }, options: { onRefundPressed: openRefundForm } });
  }
  return onPay;
}

/** A bill in the transaction history, whether refunded or not. The inbox shows bills with `BillCard` instead. */
export function RefundBillItem({ data: bill, onPay }: { data: ListedBill; onPay?: () => void }) {
  const openPaymentOrRefund = usePaymentOrRefund(bill, onPay);
  const wasRefunded = isRefunded(bill);
  const statusLabel = wasRefunded ? refundedLabel : labelsByStatus[bill.status ?? ''];
  // A refunded bill can have the status `VOID` too.
  const isVoidWithoutRefund = bill.status === billTypes.VOID && !wasRefunded;
  return (
    <ShadowPanel style={[styles.card, isVoidWithoutRefund && styles.voidCard]} onPress={openPaymentOrRefund}>
      <Receipt aria-hidden width={40} height={40} />
      <View style={styles.texts}>
        <View style={styles.topRow}>
          <View style={styles.texts}>
            <Text xClass="_subheadMedium">From {bill.doctorData.displayname}</Text>
            <Text xClass={['gray600', 'mb10']}>
              For <Text xClass={['gray600', 'bold']}>{userMaker(bill.patientData).name}</Text>
            </Text>
          </View>
          <View style={styles.amountAndStatus}>
            <Text xClass="_subheadBold">{formatBillAmount(bill)}</Text>
            <Text xClass="_bodyMedium" style={{ color: statusLabel?.color }}>
              {statusLabel?.text}
            </Text>
          </View>
        </View>
        <Text xClass={['Body3', 'gray400']}>Charged for {formatBillDate(bill.billDate)}</Text>
        {!!bill.paymentDate && <Text xClass={['Body3', 'gray400']}>Paid on {formatBillDate(bill.paymentDate)}</Text>}
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 8, padding: 12 },
  voidCard: { boxShadow: 'none', borderWidth: 1, borderColor: gray100 },
  texts: { flex: 1, gap: 2 },
  topRow: { flexDirection: 'row', gap: 8 },
  amountAndStatus: { alignItems: 'flex-end', gap: 2 },
});
