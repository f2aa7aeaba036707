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

import { DefaultBubble, getBubbleStyle, Themes } from '../kit/DefaultBubble';
import { UnknownBubble } from '../kit/MessageRow';
import type { BubbleProps } from '../kit/types';
import { valueOrJson } from '../schemas';
import { BubbleButton } from './parts';

const billPayload = valueOrJson(
  objectOf({
    subtotal: optional(number),
    serviceCharge: fallback(number, 0),
    /** The service charge isn't the patient's to pay. */
    rbgi: optional(flag),
    url: optional(text),
    billDate: optional(instant),
  }),
);

export function BubbleBill(props: BubbleProps) {
  const navigation = useNavigation();
  const bill = billPayload(props.currentMessage.msg);
  if (!bill) return <UnknownBubble {...props} />;

  const { subtotal, serviceCharge, rbgi, url = '', billDate } = bill;
  const sum = formatPrice(rbgi ? subtotal : addAmounts(subtotal, serviceCharge));
  const pay = () => {
    if (getLinkType(url) !== 'page') return genericCopy(url);
    navigation.navigate('Flow__Viewers/Webview', { url, title: 'Bills Payment', isPayment: true });
  };
  return (
    <DefaultBubble {...props} text="Kindly settle the following bill: " style={box}>
      <ShadowPanel onPress={url ? pay : undefined} style={styles.panel}>
        <Receipt aria-hidden width={36} height={36} />
        <View style={styles.sum}>
          <Text xClass="Title3">{sum}</Text>
          <Text xClass={['Body3', 'gray400']}>{toPhil(billDate, dateFormat)}</Text>
        </View>
        <ChevronRight aria-hidden width={20} height={20} color={Theme.Colors.brand.green} />
      </ShadowPanel>
      <BubbleButton
        xClass="btn004GreenOutline"
        title="view all bills"
        onPress={() => navigation.navigate('Flow__Refund', undefined, { pop: true, merge: true })}
      />
    </DefaultBubble>
  );
}

const styles = StyleSheet.create({
  box: { borderTopLeftRadius: 0, backgroundColor: Themes.default.bubbleBackground },
  panel: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10, marginTop: 5 },
  sum: { flexGrow: 1, flexShrink: 1 },
});

const box = [getBubbleStyle({ position: 'left', isPrevUserDifferent: true, isNextUserDifferent: true }), styles.box];
