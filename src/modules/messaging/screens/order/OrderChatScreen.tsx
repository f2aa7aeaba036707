import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useActionWhenFocused } from '@/core/hooks/useActionWhenFocused';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { StarRating } from '@/modules/feedback/stars/StarRating';
import { sentOrderNotLoadedMessage } from '@/modules/orders/constants';
import { PartnerCodes } from '@/modules/orders/partners/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { isHomeVisitCancelled, isInStage } from '@/modules/orders/status/stages';
import { Language } from '@/texts/Language';

import { Chat } from '../../kit/Chat';
import { ChatError, ChatFrame } from '../../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../../kit/ChatToolbar';
import { ChatToolbarContextProvider } from '../../kit/ChatToolbarContext';
import { CloudFileTypeContext, TokenContextProvider, UserContext } from '../../kit/contexts';
import { OrderIDContext } from '../../order/contexts';
import { orderMessagePresentation } from '../../order/extractors';
import { getOrderTitle } from '../../order/getOrderTitle';
import { hasChat } from '../../order/hasChat';
import { getAnnouncedOrderText } from '../../order/lastOrderMessageText';
import { LinesWithMapLinks } from './LinesWithMapLinks';
import { type OrderChatProps, useFetchedOrder, useOrderChat } from './useOrderChat';

/** The chat with the pharmacy or the laboratory about one order. */
export function OrderChatScreen({ route }: ScreenProps<'Flow__Chat/OrderChatScreen'>) {
  const { orderid = '', selectedToken, __fromSuccessfulOrder } = route.params ?? {};
  const { order, tokenObject, hasFailed, ...errorProps } = useFetchedOrder(orderid, selectedToken);
  if (hasFailed) {
    const message = __fromSuccessfulOrder ? sentOrderNotLoadedMessage : undefined;
    return <ChatError message={message} {...errorProps} />;
  }
  if (!order) return <LoadingScreen />;
  const Screen = hasChat(order) ? OrderChat : OrderDetailsRedirect;
  // Another token means another chat in the store, so the `key` then mounts a new screen.
  return <Screen key={tokenObject.token} orderid={orderid} order={order} tokenObject={tokenObject} />;
}

const LoadingScreen = () => (
  <ChatFrame title="" ready={false}>
    {null}
  </ChatFrame>
);

function getOrderDetailsRoute({ orderid, order: { partnercode }, tokenObject }: OrderChatProps) {
  const detailsParams = { selectedToken: tokenObject.token || undefined, orderid };
  const isHomeVisit = partnercode === PartnerCodes.vxhomeservicelabs;
  const isExpressLabBooking = partnercode === PartnerCodes.vxhpexpress;
  if (isHomeVisit) return [OrderScreenNames.OrderDetails_HomeServiceLabs, detailsParams] as const;
  if (isExpressLabBooking) return [OrderScreenNames.OrderDetails_VXHPExpress, detailsParams] as const;
  return ['Pharmacy/OrderScreen', detailsParams] as const;
}

/** Opens the order's details instead, because the order has no chat. */
function OrderDetailsRedirect(props: OrderChatProps) {
  const navigation = useNavigation();
  useActionWhenFocused(() => navigation.dispatch(StackActions.popTo(...getOrderDetailsRoute(props))));
  return <LoadingScreen />;
}

function OrderChat(props: OrderChatProps) {
  const { orderid, order, tokenObject } = props;
  const navigation = useNavigation();
  const { ready, rating, toolbarProps, chatProps } = useOrderChat(props);
  const isHomeVisit = order.partnercode === PartnerCodes.vxhomeservicelabs;
  const isOrderCompleted = !isHomeVisit && isInStage(order, 'completed');
  const isVisitCancelled = isHomeVisit && isHomeVisitCancelled(order.status);
  const goToOrderDetails = () => navigation.navigate(...getOrderDetailsRoute(props), { pop: true, merge: true });

  return (
    <ChatFrame title={getOrderTitle(order)} ready={ready}>
      <Touchable onPress={goToOrderDetails} style={styles.detailsButton}>
        <Text xClass={['Button2', 'white', 'textCenter']}>{Language.get('txt191')}</Text>
      </Touchable>
      <ChatToolbarContextProvider>
        <OrderIDContext value={orderid}>
          <CloudFileTypeContext value="order">
            <UserContext value={chatProps.profiles.customer}>
              <TokenContextProvider fallbackTokenObject={tokenObject}>
                <Chat
                  {...chatProps}
                  getAnnouncement={(message) => getAnnouncedOrderText(order.partnercode ?? '', message)}
                  messagePresentation={orderMessagePresentation}
                  TextParserComponent={LinesWithMapLinks}
                />
              </TokenContextProvider>
            </UserContext>
          </CloudFileTypeContext>
        </OrderIDContext>
        <ChatToolbar
          {...toolbarProps}
          tokenObject={tokenObject}
          maxTextLengthMethod={maxTextLengthLogic}
          isClosed={isOrderCompleted || isVisitCancelled}
          closedNotice={isOrderCompleted && <CompletedNotice rating={rating} />}
        />
      </ChatToolbarContextProvider>
    </ChatFrame>
  );
}

const CompletedNotice = ({ rating }: { rating?: number }) => (
  <View style={styles.completedNotice}>
    <Text xClass={['Label1', 'textCenter']}>
      Your transaction is completed. You can no longer send messages for this order.
    </Text>
    {rating ? (
      <>
        <Text xClass="Label1">You have rated this order:</Text>
        <StarRating starRating={rating} numberOfStars={5} disabled />
      </>
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  detailsButton: { height: 24, justifyContent: 'center', backgroundColor: Theme.Colors.brand.primary },
  completedNotice: { alignItems: 'center', gap: 8, paddingVertical: 15 },
});
