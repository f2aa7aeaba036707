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
import { OrderChatExtractors } from '../../order/extractors';
import { getOrderTitle } from '../../order/getOrderTitle';
import { hasChat } from '../../order/hasChat';
import { getAnnouncedOrderText } from '../../order/lastOrderMessageText';
import { LinesWithMapLinks } from './LinesWithMapLinks';
import { type OrderChatProps, useFetchedOrder, useOrderChat } from './useOrderChat';

/** The chat with the pharmacy or the laboratory about one order. */
export function OrderChatScreen({ route }: ScreenProps<'Flow__Chat/OrderChatScreen'>) {
  const { orderid = '', selectedToken, __fromSuccessfulOrder } = route.params ?? {};
  const { order, tokenObject, hasFailed, ...error } = useFetchedOrder(orderid, selectedToken);
  if (hasFailed)
    return <ChatError message={__fromSuccessfulOrder ? sentOrderNotLoadedMessage : undefined} {...error} />;
  if (!order) return <Waiting />;
  const Screen = hasChat(order) ? OrderChat : HandOver;
  return <Screen key={tokenObject.token} {...{ orderid, order, tokenObject }} />;
}

const Waiting = () => (
  <ChatFrame title="" ready={false}>
    {null}
  </ChatFrame>
);

function detailsOf({ orderid, order: { partnercode }, tokenObject }: OrderChatProps) {
  const params = { selectedToken: tokenObject.token || undefined, orderid };
  if (partnercode === PartnerCodes.vxhomeservicelabs)
    return [OrderScreenNames.OrderDetails_HomeServiceLabs, params] as const;
  if (partnercode === PartnerCodes.vxhpexpress) return [OrderScreenNames.OrderDetails_VXHPExpress, params] as const;
  return ['Pharmacy/OrderScreen', params] as const;
}

/** A partner who can't be written to has no chat: the order's details take its place, or come to the front again. */
function HandOver(subject: OrderChatProps) {
  const navigation = useNavigation();
  useActionWhenFocused(() => navigation.dispatch(StackActions.popTo(...detailsOf(subject))));
  return <Waiting />;
}

function OrderChat(subject: OrderChatProps) {
  const { orderid, order, tokenObject } = subject;
  const navigation = useNavigation();
  const { ready, rating, toolbar, chat } = useOrderChat(subject);
  const isAtHome = order.partnercode === PartnerCodes.vxhomeservicelabs;
  const isCompleted = !isAtHome && isInStage(order, 'completed');
  const canWrite = !isCompleted && !(isAtHome && isHomeVisitCancelled(order.status));
  const goToOrderDetails = () => navigation.navigate(...detailsOf(subject), { pop: true, merge: true });

  return (
    <ChatFrame title={getOrderTitle(order)} ready={ready}>
      <Touchable onPress={goToOrderDetails} style={styles.bar}>
        <Text xClass={['Button2', 'white', 'textCenter']}>{Language.get('txt191')}</Text>
      </Touchable>
      <ChatToolbarContextProvider>
        <OrderIDContext value={orderid}>
          <CloudFileTypeContext value="order">
            <UserContext value={chat.profiles.customer}>
              <TokenContextProvider fallbackTokenObject={tokenObject}>
                <Chat
                  {...chat}
                  previewOf={(message) => getAnnouncedOrderText(order.partnercode ?? '', message)}
                  extractors={OrderChatExtractors}
                  TextParserComponent={LinesWithMapLinks}
                />
              </TokenContextProvider>
            </UserContext>
          </CloudFileTypeContext>
        </OrderIDContext>
        <ChatToolbar
          {...toolbar}
          tokenObject={tokenObject}
          maxTextLengthMethod={maxTextLengthLogic}
          closed={canWrite ? undefined : isCompleted && <Footer rating={rating} />}
        />
      </ChatToolbarContextProvider>
    </ChatFrame>
  );
}

const Footer = ({ rating }: { rating?: number }) => (
  <View style={styles.footer}>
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
  bar: { height: 24, justifyContent: 'center', backgroundColor: Theme.Colors.brand.primary },
  footer: { alignItems: 'center', gap: 8, paddingVertical: 15 },
});
