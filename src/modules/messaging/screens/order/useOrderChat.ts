import { useMemo } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { useSurvey } from '@/modules/feedback/useSurvey';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getOrderData } from '@/modules/orders/service';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { useOnReconnect } from '@/modules/realtime/SocketContext';

import { channelIDCreator } from '../../channels';
import { OrderSenderValue } from '../../constants';
import { createPatientProfile } from '../../kit/personas';
import { screenOpeningDelayMs, useNewestMessages, useOlderPages } from '../../kit/useChatFetching';
import { useMessageSending } from '../../kit/useMessageSending';
import { selectOrder } from '../../order/contexts';
import { createMessage, sendMessage } from '../../sendMessage';
import { useMarkAsRead, useMessagesOrGreeting } from '../../useChannel';

const firstFetchDelayMs = 1000;

/** `selectedToken` identifies the patient record of the order. By default, this is the record in the stored order. */
export function useFetchedOrder(orderid: string, selectedToken?: string) {
  const token = useAppSelector((state) => selectedToken || selectOrder(state, { orderid })?.token) ?? '';
  const order = useAppSelector((state) => selectOrder(state, { token, orderid }));
  const storedTokenObject = usePatientRecord(token);
  // Until the patient record is loaded, requests use the account's credential instead of the record's credential.
  const tokenObject = useMemo(() => storedTokenObject ?? { token, accesstoken: null }, [storedTokenObject, token]);

  const hasOrderId = Boolean(orderid);
  const { failure, isBusy, refresh, refreshSilently } = useQuery(
    () => getOrderData(tokenObject, orderid),
    [tokenObject, orderid],
    { enabled: hasOrderId, refetchOnFocus: true },
  );
  useOnReconnect(() => {
    if (hasOrderId) void refreshSilently();
  });
  // The first request may have been sent before the patient record was loaded, so repeat it with the record's
  // credential.
  const hasRecordCredential = storedTokenObject !== undefined;
  useOnBecomingTrue(hasRecordCredential && hasOrderId, () => void refreshSilently());

  const isOrderMissing = !order && (failure !== undefined || !hasOrderId);
  const hasNoPartner = order !== undefined && !order.partnercode;
  const canRetry = !order && hasOrderId;
  return {
    order,
    tokenObject,
    hasFailed: isOrderMissing || hasNoPartner,
    onRetry: canRetry ? refresh : undefined,
    isRetrying: isBusy,
  };
}

export type OrderChatProps = { orderid: string; order: OrderRecord; tokenObject: TokenObject };

export function useOrderChat({ orderid, order, tokenObject }: OrderChatProps) {
  const { partnercode, firstname, daterequested: date, surveyinfo } = order;
  const channel = channelIDCreator.order(tokenObject.token, orderid);
  const chat = { type: 'order', orderid, token: tokenObject } as const;
  const hasOpeningDelayPassed = useHasElapsed(screenOpeningDelayMs);
  const shouldFetch = useHasElapsed(firstFetchDelayMs, hasOpeningDelayPassed);
  const messageFetching = useNewestMessages(chat, { enabled: shouldFetch, refetchOnReconnectAndFocus: true });
  useMarkAsRead(channel, messageFetching.canMarkAsRead);
  // The first request may have been sent before the patient record was loaded, so repeat it with the record's
  // credential.
  useOnBecomingTrue(Boolean(tokenObject.accesstoken), () => void messageFetching.refreshSilently());
  const olderPages = useOlderPages(chat);

  const { survey } = useSurvey(surveyinfo?.surveyid);
  const rating = survey?.response?.orderrating;

  const partner = useAppSelector((state) =>
    state.Partner.partners.find((partnerRecord) => partnerRecord.partnercode === partnercode),
  );
  const { profiles, greeting } = useMemo(
    () => ({
      profiles: {
        pharmacist: { ...userMaker(partner), noAvatarBorder: true },
        customer: createPatientProfile({ id: 'customer', name: firstname }),
      },
      greeting: [{ id: orderid, orderid, from: OrderSenderValue.pharmacist, type: '__default', date, partnercode }],
    }),
    [partner, firstname, orderid, date, partnercode],
  );
  const toolbarProps = useMessageSending(channel, (text, file) => {
    // Messages of order chats have the field `type` instead of `msgtype`.
    const { msgtype, ...message } = createMessage(text, file);
    return sendMessage(chat, { ...message, orderid, type: file ? 'file' : 'msg' });
  });

  // The greeting says that a pharmacist will be assigned. So don't show it while the messages of an older chat load.
  const isNewChat = !order.lastOrderMessage;
  const messages = useMessagesOrGreeting(channel, greeting, isNewChat);
  return {
    ready: messageFetching.isSettled,
    rating,
    toolbarProps,
    chatProps: { ...messageFetching.chatProps, ...olderPages, messages, profiles },
  };
}
