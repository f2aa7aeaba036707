import { useNavigation } from '@react-navigation/native';
import Bags from 'fluentui-emoji/icons/flat/shopping-bags.svg';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useModalController } from '@/core/modalStack/contexts';
import { formatMoney } from '@/core/money';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders } from '@/modules/orders/service';
import { isInStage } from '@/modules/orders/status/stages';

import { reorderModal } from '../../components/Reorder';
import { ScreenNames } from '../../routeNames';

const inset = 20;
const gap = 10;

const isDeliveredMedicine = (order: OrderRecord) => order.ordertype === 'medicine' && isInStage(order, 'completed');

/** Medicines that were delivered once, for a second purchase. */
export function OrderAgainCarousel() {
  const navigation = useNavigation();
  const all = useAppSelector((state) => state.Delivery.allOrders.data);
  useRead(getAccountOrders, [], { enabled: !all });
  const orders = all?.filter(isDeliveredMedicine);
  const width = Math.min(useWindowDimensions().width - 2 * inset, 375 - inset);
  if (!orders?.length) return null;

  return (
    <View>
      <View style={styles.heading}>
        <Text role="heading" xClass="Title1">
          Order Again
        </Text>
        <Button
          title="VIEW ALL"
          xClass="btn003Secondary"
          onPress={() => navigation.navigate(ScreenNames.Transactions)}
        />
      </View>
      <FlatList
        horizontal
        data={orders}
        keyExtractor={({ orderid }, index) => orderid ?? String(index)}
        renderItem={({ item }) => <OrderAgainItem order={item} width={width} />}
        initialNumToRender={2}
        snapToOffsets={orders.map((_, index) => index * (width + gap))}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      />
    </View>
  );
}

function OrderAgainItem({ order: { orderid, amount, daterequested }, width }: { order: OrderRecord; width: number }) {
  const navigation = useNavigation();
  const modals = useModalController();
  const preview = () => navigation.navigate(ScreenNames.OrderScreen, { orderid });
  const reorder = () => modals.push(reorderModal, { params: { orderid } });
  return (
    <ShadowPanel {...pressableGroupProps} onPress={preview} style={[styles.card, { width }]}>
      <View style={styles.row}>
        <Bags width={40} height={40} />
        <View style={styles.texts}>
          <Text xClass="Title3">
            {daterequested ? `Order from ${toPhil(daterequested, dateFormatShortMonth)}` : 'Past order'}
          </Text>
          {!!amount && <Text xClass="Body3">Total Amount: {formatMoney(amount)}</Text>}
        </View>
      </View>
      <View style={styles.row}>
        <Button title="Preview Items" xClass={['btn004Unselected', 'flex']} onPress={preview} style={styles.button} />
        <Button title="Reorder" xClass={['btn004Blue', 'flex']} onPress={reorder} style={styles.button} />
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: inset },
  cards: { gap, paddingHorizontal: inset, paddingTop: 14, paddingBottom: 20 },
  card: { minWidth: 200, gap: 14, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap },
  button: { paddingHorizontal: 5 },
  texts: { flex: 1, gap: 2 },
});
