/*
 * Shows past medicine orders as a row of cards that snaps into place, each with buttons to preview
 * or reorder its items. The orders come from the store, and a query runs only while the store has
 * none. `OrderAgainCarousel` filters them and computes one card width, from which both the cards
 * and the snap positions follow. `OrderAgainItem` then passes the order's id to the order screen
 * or to the reorder modal.
 */
import { useNavigation } from '@react-navigation/native';
import Bags from 'fluentui-emoji/icons/flat/shopping-bags.svg';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
import { Button } from '@/components/buttons/Button';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useModalController } from '@/core/modalStack/contexts';
import { formatMoney } from '@/core/money';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders } from '@/modules/orders/service';
import { isInStage } from '@/modules/orders/status/stages';

import { reorderModal } from '../../components/Reorder';
import { ScreenNames } from '../../routeNames';

const horizontalPadding = 20;
/**
 * Used for both the space between cards and the snap positions. If the two differed, each further
 * card would stop a little more out of place.
 */
const gap = 10;
const maxCardWidth = 355;

/**
 * Both conditions must hold, so orders of another type and orders in another stage are left out.
 */
const isDeliveredMedicineOrder = (order: OrderRecord) =>
  order.ordertype === 'medicine' && isInStage(order, 'completed');

/** Lists the delivered medicine orders, so that the patient can order the same items again. */
export function OrderAgainCarousel() {
  const navigation = useNavigation();
  const { width: windowWidth } = useWindowDimensions();
  const allOrders = useAppSelector((state) => state.Delivery.allOrders.data);
  // The query's result and errors are not used here. An empty list counts as loaded, because `[]`
  // is truthy, so it doesn't enable the query.
  useQuery(getAccountOrders, [], { enabled: !allOrders });
  const deliveredOrders = allOrders?.filter(isDeliveredMedicineOrder);
  // Covers orders that are not loaded, a failed request and a list without matches: the whole
  // section, heading included, stays away. The hooks above must run before this return, so that
  // their order never changes.
  if (!deliveredOrders?.length) return null;

  // A window of 360 gives 360 - 40 = 320, and one of 500 gives the maximum of 355. At 320, the
  // cards snap at 0, 330, 660 and so on, which puts each card's left edge 20 from the edge of the
  // screen, unless the list ends first.
  const cardWidth = Math.min(windowWidth - 2 * horizontalPadding, maxCardWidth);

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
        data={deliveredOrders}
        keyExtractor={({ orderid }, index) => orderid ?? String(index)}
        renderItem={({ item }) => <OrderAgainItem order={item} cardWidth={cardWidth} />}
        initialNumToRender={2}
        snapToOffsets={deliveredOrders.map((_, index) => index * (cardWidth + gap))}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      />
    </View>
  );
}

type ItemProps = { order: OrderRecord; cardWidth: number };

/**
 * Without a date, the title falls back to "Past order". `!!amount` hides the total if it is
 * missing or 0, and keeps a bare 0 from being rendered outside a text element, which React Native
 * doesn't allow.
 */
function OrderAgainItem({ order: { orderid, amount, daterequested }, cardWidth }: ItemProps) {
  const navigation = useNavigation();
  const modals = useModalController();
  // Serves a press on the card as well as the button "Preview Items".
  const openOrder = () => navigation.navigate(ScreenNames.OrderScreen, { orderid });
  const openReorderModal = () => modals.push(reorderModal, { params: { orderid } });
  return (
    <ShadowPanel {...accessibleGroupProps} onPress={openOrder} style={[styles.card, { width: cardWidth }]}>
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
        <Button title="Preview Items" xClass={['btn004Unselected', 'flex']} onPress={openOrder} style={styles.button} />
        <Button title="Reorder" xClass={['btn004Blue', 'flex']} onPress={openReorderModal} style={styles.button} />
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: horizontalPadding,
  },
  cards: { gap, paddingHorizontal: horizontalPadding, paddingTop: 14, paddingBottom: 20 },
  card: { minWidth: 200, gap: 14, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap },
  button: { paddingHorizontal: 5 },
  texts: { flex: 1, gap: 2 },
});
