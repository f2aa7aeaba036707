import { useNavigation } from '@react-navigation/native';
import ChevronRight from '@tabler/icons/outline/chevron-right.svg';
import Receipt from 'fluentui-emoji/icons/flat/receipt.svg';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { genericCopy } from '@/core/genericCopy';
import { addAmounts, formatPrice } from '@/core/money';
import { fallback, flag, instant, number, objectOf, optional, text } from '@/core/schemas/schema';
import { getLinkType } from '@/modules/orders/PaymentLink';
import { ScreenFlowName as transactionHistoryRoute } from '@/modules/transactions/routeNames';

import { DefaultBubble, getBubbleStyle, Themes } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { objectOrJson } from '../schemas';
import { BubbleButton } from './parts';

const parseBill = objectOrJson(
  objectOf({
    subtotal: optional(number),
    serviceCharge: fallback(number, 0),
    /** Whether the service charge is waived. */
    rbgi: optional(flag),
    url: optional(text),
    billDate: optional(instant),
  }),
);

export function BubbleBill(props: BubbleProps) {
  const navigation = useNavigation();
  const bill = parseBill(props.currentMessage.msg);
  if (!bill) return <UnknownBubble {...props} />;

  const { subtotal, serviceCharge, rbgi: isServiceChargeWaived, url = '', billDate } = bill;
  const total = isServiceChargeWaived ? subtotal : addAmounts(subtotal, serviceCharge);
  const openPayment = () => {
    const isWebPage = getLinkType(url) === 'page';
    // The web view can't open other links, such as the phone number of an e-wallet.
    if (!isWebPage) return genericCopy(url);
    navigation.navigate('Flow__Viewers/Webview', { url, title: 'Bills Payment', isPayment: true });
  };
  const openAllBills = () => navigation.navigate(transactionHistoryRoute, undefined, { pop: true, merge: true });
  return (
    <DefaultBubble {...props} text="Kindly settle the following bill: " style={standaloneBubbleStyle}>
      <ShadowPanel onPress={url ? openPayment : undefined} style={styles.panel}>
        <Receipt aria-hidden width={36} height={36} />
        <View style={styles.total}>
          <Text xClass="Title3">{formatPrice(total)}</Text>
          <Text xClass={['Body3', 'gray400']}>{toPhil(billDate, dateFormat)}</Text>
        </View>
        <ChevronRight aria-hidden width={20} height={20} color={Theme.Colors.brand.green} />
      </ShadowPanel>
      <BubbleButton xClass="btn004GreenOutline" title="view all bills" onPress={openAllBills} />
    </DefaultBubble>
  );
}

const styles = StyleSheet.create({
  bubble: { borderTopLeftRadius: 0, backgroundColor: Themes.default.bubbleBackground },
  panel: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10, marginTop: 5 },
  total: { flexGrow: 1, flexShrink: 1 },
});

/** Shows a bill as a separate message, even between other messages of the same sender. */
const standaloneBubbleStyle = [
  getBubbleStyle({ position: 'left', isPrevUserDifferent: true, isNextUserDifferent: true }),
  styles.bubble,
];
