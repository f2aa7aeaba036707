import { CommonActions, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { TextWField } from '@/components/widgets/TextWField';
import { getLeftIcon } from '@/modules/orders/components/orderTypeIcons';
import { OrderPaymentTypes } from '@/modules/orders/constants';
import type { OrderItem } from '@/modules/orders/provider/orderLists';
import { getOrderFinalScreen } from '@/modules/orders/servicesTab/lists';
import { numberSubtitleLang, titleLang } from '@/modules/orders/servicesTab/tileTexts';
import { getOrderStatusIcon } from '@/modules/orders/status/icons';
import { Language } from '@/texts/Language';

import { getDetails, getServiceSubtitle, getServiceTitle, getSubFields, isPaymentDue, getPartnerName } from './cardTexts';
import { FinishedOrderButtons } from './FinishedOrderButtons';

/** An order or a booking, with what its state allows. A press opens its details. */
export const BookedServicesCard = memo(function BookedServicesCard({ item }: { item: OrderItem }) {
  const navigation = useNavigation();
  const { ordertype = '' } = item;
  const params = { ...item, selectedToken: item.token };
  const openDetails = () => navigation.dispatch(CommonActions.navigate(getOrderFinalScreen(item), params));
  const openChat = () =>
    navigation.dispatch(CommonActions.navigate('Flow__Chat/OrderChatScreen', params, { pop: true, merge: true }));
  const partner = getServiceSubtitle(item) || getPartnerName(item);
  const details = getDetails(item);

  return (
    <ShadowPanel {...pressableGroupProps} onPress={openDetails} style={styles.card}>
      <Touchable onPress={openDetails} style={styles.head}>
        {getLeftIcon(ordertype)}
        <View style={styles.titles}>
          <Text xClass="Title1">{getServiceTitle(item) || titleLang[ordertype] || titleLang.__default}</Text>
          {!!partner && Language.get('txt036', { strings: [partner] })}
        </View>
        {getOrderStatusIcon(item)}
      </Touchable>
      {getSubFields(item)?.map((field) => <TextWField key={field.subtitle} {...field} />) ?? (
        <>
          {isPaymentDue(item) ? (
            <Button
              xClass={['btn004Blue', 'crimson']}
              title={item.paymenttype === OrderPaymentTypes.paymentlink ? 'Pay' : Language.get('txt197')}
              onPress={openChat}
              style={styles.pay}
            />
          ) : (
            <TextWField subtitle={numberSubtitleLang[ordertype]} title={item.datestring} />
          )}
          {details && <TextWField {...details} />}
        </>
      )}
      <FinishedOrderButtons key={item.orderid} order={item} openDetails={openDetails} />
    </ShadowPanel>
  );
});

const styles = StyleSheet.create({
  card: { gap: 20, padding: 20, borderRadius: 10 },
  head: { flexDirection: 'row', gap: 10 },
  pay: { width: '100%' },
  titles: { flex: 1, justifyContent: 'center' },
});
