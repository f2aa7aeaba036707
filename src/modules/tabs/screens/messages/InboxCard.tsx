import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { shallowEqual } from 'react-redux';

import { DefaultRawChannelThreads } from '@/modules/messaging/announcements';
import type { ItemPeople } from '@/modules/messaging/inbox/getDoctorPatientData';
import { getLastMessageText } from '@/modules/messaging/inbox/getLastMessageText';
import type { ClinicThread, InboxItem, OrderThread, RequestThread } from '@/modules/messaging/inbox/types';
import { UserAvatars } from '@/modules/messaging/kit/personas';
import { getOrderTitle } from '@/modules/messaging/order/getOrderTitle';
import { lastOrderMessageText } from '@/modules/messaging/order/lastOrderMessageText';
import { ScreenNames } from '@/modules/messaging/routeNames';
import { usePatientName } from '@/modules/queueTokens/people/usePatientName';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { BillCard } from '@/modules/transactions/components/BillCard';

import { ThreadCard } from './ThreadCard';

type Props<Item> = Omit<ItemPeople, 'toRender'> & { data: Item; merged: boolean };

const reusing = { pop: true, merge: true };

/** The inbox is built anew for every message, so a card looks at what its item holds. */
export const InboxCard = memo(
  function InboxCard({ data, ...people }: Props<InboxItem>) {
    if (data.inboxItemType === 'BILL') return <BillCard data={data} {...people} />;
    if (data.inboxItemType === 'ORDER') return <InboxOrderCard data={data} />;
    return <InboxMessageCard data={data} {...people} />;
  },
  ({ data, ...others }, { data: nextData, ...next }) => shallowEqual(data, nextData) && shallowEqual(others, next),
);

function InboxMessageCard({ data, merged, doctorData, patientData }: Props<ClinicThread | RequestThread>) {
  const navigation = useNavigation();
  const { token = '', lastMessage, date, unread } = data;
  const request = 'requestid' in data ? data : undefined;
  const user = userMaker(doctorData ?? UserAvatars.server);
  const patient = usePatientName(patientData);

  const open = () => {
    if (token || !request) return navigation.navigate(ScreenNames.ChatScreen, { selectedToken: token }, reusing);
    const { requestid: requestToken, status } = request;
    const params = { requestToken, status, doctor: doctorData, patient: patientData };
    navigation.navigate(ScreenNames.RequestChatScreen, params, reusing);
  };
  return (
    <ThreadCard
      avatar={{ avatar_url: user.avatar, gender: user.gender, noBorder: user.noAvatarBorder }}
      title={DefaultRawChannelThreads[token]?.threadName ?? user.name ?? ''}
      titleEnd={patient}
      preview={lastMessage ? getLastMessageText(lastMessage) : 'Need to ask a question? Click here!'}
      {...{ date, unread }}
      isFaded={merged || request?.archived}
      doctorDeleted={'doctorDeleted' in data && data.doctorDeleted}
      onPress={open}
    />
  );
}

/** Only partners who can be written to have a card, so each leads to its chat. */
function InboxOrderCard({ data }: { data: OrderThread }) {
  const navigation = useNavigation();
  return (
    <ThreadCard
      avatar={{ avatar_url: data.partnerData?.profile_url, noBorder: true }}
      title={getOrderTitle(data)}
      preview={lastOrderMessageText(data)}
      date={data.date}
      unread={data.unread}
      isFaded={data.archived}
      onPress={() => navigation.navigate(ScreenNames.OrderChatScreen, data, reusing)}
    />
  );
}
