import { useMemo } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { useSurvey } from '@/modules/feedback/useSurvey';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getOrderData } from '@/modules/orders/service';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { channelIDCreator } from '../../channels';
import { OrderSenderValue } from '../../constants';
import { toPatientPersona } from '../../kit/personas';
import { useNewestPage, useOlderPages, useOpeningDelay } from '../../kit/useChatFetching';
import { useMessageSending } from '../../kit/useMessageSending';
import { selectOrder } from '../../order/contexts';
import { createMessage, sendMessage } from '../../sendMessage';
import { useMarkAsRead, useMessagesOrGreeting } from '../../useChannel';

/** In milliseconds. */
const firstFetchDelay = 1000;

/** The order that a chat is about: fetched on opening and on coming back, and read from the store. */
export function useFetchedOrder(orderid: string, selectedToken?: string) {
  const token = useAppSelector((state) => selectedToken || selectOrder(state, '', orderid)?.token) ?? '';
  const order = useAppSelector((state) => selectOrder(state, token, orderid));
  const held = useValidRecord(token);
  // Without the record's credential, requests go with the account's. It stays the same record when that comes.
  const tokenObject = useMemo(() => held ?? { token, accesstoken: null }, [held, token]);

  const { failure, isBusy, refresh, refreshSilently } = useRead(
    () => getOrderData(tokenObject, orderid),
    [tokenObject, orderid],
    { enabled: !!orderid, refetchOnFocus: true },
  );
  useOnReconnect(() => void (orderid && refreshSilently()));
  useOnBecomingTrue(Boolean(held && orderid), () => void refreshSilently());

  return {
    order,
    tokenObject,
    hasFailed: order ? !order.partnercode : failure !== undefined || !orderid,
    onRetry: !order && orderid ? refresh : undefined,
    isRetrying: isBusy,
  };
}

export type OrderChatProps = { orderid: string; order: OrderRecord; tokenObject: TokenObject };

export function useOrderChat({ orderid, order, tokenObject }: OrderChatProps) {
  const { partnercode, firstname, daterequested: date, surveyinfo } = order;
  const channel = channelIDCreator.order(tokenObject.token, orderid);
  const conversation = { type: 'order', orderid, token: tokenObject } as const;
  const isWanted = useHasElapsed(firstFetchDelay, useOpeningDelay(true));
  const { hasFetched, isWhole, refreshSilently, list } = useNewestPage(conversation, {
    enabled: isWanted,
    isLive: true,
  });
  useMarkAsRead(channel, isWhole);
  useOnBecomingTrue(Boolean(tokenObject.accesstoken), () => void refreshSilently());
  const older = useOlderPages(conversation);

  const rating = useSurvey(surveyinfo?.surveyid).survey?.response?.orderrating;

  const partner = useAppSelector((state) => state.Partner.partners.find((one) => one.partnercode === partnercode));
  const { profiles, greeting } = useMemo(
    () => ({
      profiles: {
        pharmacist: { ...userMaker(partner), noAvatarBorder: true },
        customer: toPatientPersona({ id: 'customer', name: firstname }),
      },
      greeting: [{ id: orderid, orderid, from: OrderSenderValue.pharmacist, type: '__default', date, partnercode }],
    }),
    [partner, firstname, orderid, date, partnercode],
  );
  const toolbar = useMessageSending(channel, (text, file) => {
    // Here a message has its kind under another name.
    const { msgtype, ...message } = createMessage(text, file);
    return sendMessage(conversation, { ...message, orderid, type: file ? 'file' : 'msg' });
  });

  // The greeting would promise a pharmacist to somebody who has long had one.
  const messages = useMessagesOrGreeting(channel, greeting, !order.lastOrderMessage);
  return { ready: hasFetched, rating, toolbar, chat: { ...list, ...older, messages, profiles } };
}
