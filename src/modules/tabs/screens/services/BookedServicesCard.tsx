/*
 * Draws one order as a pressable card: a header with the title and partner, a body of labelled
 * fields, and the buttons for finished orders. The texts come from the helpers in `cardTexts`,
 * which return an empty or undefined value when they don't apply, so the card falls back from one
 * helper to the next. Lab bookings fill the body with their own fields, and other orders use
 * `OrderFields`. The card creates the callbacks that open the details and the chat, and hands them
 * down to the parts that need them.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { TextWField } from '@/components/widgets/TextWField';
import { getLeftIcon } from '@/modules/orders/components/orderTypeIcons';
import { OrderPaymentTypes } from '@/modules/orders/constants';
import type { OrderItem } from '@/modules/orders/provider/orderLists';
import { getOrderFinalScreen } from '@/modules/orders/servicesTab/lists';
import { numberSubtitleLang as dateLabels, titleLang as orderTitles } from '@/modules/orders/servicesTab/tileTexts';
import { getOrderStatusIcon } from '@/modules/orders/status/icons';
import { Language } from '@/texts/Language';

import {
  getDestinationOrPatient,
  getPartnerName,
  getServiceSubtitle,
  getServiceTitle,
  getSubFields,
  isPaymentDue,
} from './cardTexts';
import { FinishedOrderButtons } from './FinishedOrderButtons';

/** An order or a lab booking. Pressing the card opens the details. */
export const BookedServicesCard = memo(function BookedServicesCard({ item: order }: { item: OrderItem }) {
  const navigation = useNavigation();
  const { ordertype = '' } = order;
  const params = { ...order, selectedToken: order.token };
  const openDetails = () => navigation.dispatch(CommonActions.navigate(getOrderFinalScreen(order), params));
  // `pop` returns to a chat screen that is already in the stack instead of pushing a second one.
  // `merge` keeps the params of that screen that the order doesn't replace.
  const openChat = () =>
    navigation.dispatch(CommonActions.navigate('Flow__Chat/OrderChatScreen', params, { pop: true, merge: true }));
  // `getServiceTitle` returns an empty string unless the order is a home service, so this needs
  // `||`, as `??` would keep the empty title. A medicine order gets the title of its type, and an
  // unknown type gets `__default`.
  const title = getServiceTitle(order) || orderTitles[ordertype] || orderTitles.__default;
  const partnerName = getServiceSubtitle(order) || getPartnerName(order);
  // An empty array is truthy, so a lab booking without filled fields shows no fields at all. Only
  // `undefined`, for the other order types, leads to `OrderFields`.
  const bookingFields = getSubFields(order);

  return (
    <ShadowPanel {...accessibleGroupProps} onPress={openDetails} style={styles.card}>
      <Touchable onPress={openDetails} style={styles.header}>
        {getLeftIcon(ordertype)}
        <View style={styles.titles}>
          <Text xClass="Title1">{title}</Text>
          {!!partnerName && Language.get('txt036', { strings: [partnerName] })}
        </View>
        {getOrderStatusIcon(order)}
      </Touchable>
      {bookingFields ? (
        bookingFields.map((field) => <TextWField key={field.subtitle} {...field} />)
      ) : (
        <OrderFields order={order} openChat={openChat} />
      )}
      <FinishedOrderButtons key={order.orderid} order={order} openDetails={openDetails} />
    </ShadowPanel>
  );
});

/**
 * Shows the order's date, and its destination or patient. While a payment is due, a button replaces the date. The
 * button opens the order's chat, where the patient pays with a link or sends a proof of payment.
 */
function OrderFields({ order, openChat }: { order: OrderItem; openChat: () => void }) {
  // Undefined for types other than medicine and diagnostics, and when the name or address is
  // blank. The field is then left out.
  const destinationOrPatient = getDestinationOrPatient(order);
  const hasPaymentLink = order.paymenttype === OrderPaymentTypes.paymentlink;
  return (
    <>
      {isPaymentDue(order) ? (
        <Button
          xClass={['btn004Blue', 'crimson']}
          title={hasPaymentLink ? 'Pay' : Language.get('txt197')}
          onPress={openChat}
          style={styles.payButton}
        />
      ) : (
        <TextWField subtitle={dateLabels[order.ordertype ?? '']} title={order.datestring} />
      )}
      {destinationOrPatient && <TextWField {...destinationOrPatient} />}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, padding: 20, borderRadius: 10 },
  header: { flexDirection: 'row', gap: 10 },
  payButton: { width: '100%' },
  titles: { flex: 1, justifyContent: 'center' },
});
