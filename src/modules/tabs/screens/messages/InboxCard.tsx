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

/** If the chat is already open, navigation returns to the open chat. */
const chatNavigationOptions = { pop: true, merge: true };

/**
 * An item of the inbox. Each new message creates new objects for all items. So this component compares the fields of
 * its item, and only renders again if a field has changed.
 */
export const InboxCard = memo(function InboxCard({ data: inboxItem, ...otherProps }: Props<InboxItem>) {
  if (inboxItem.inboxItemType === 'BILL') return <BillCard data={inboxItem} {...otherProps} />;
  if (inboxItem.inboxItemType === 'ORDER') return <InboxOrderCard data={inboxItem} />;
  return <InboxMessageCard data={inboxItem} {...otherProps} />;
}, areFieldsEqual);

function areFieldsEqual(previousProps: Props<InboxItem>, nextProps: Props<InboxItem>): boolean {
  const { data: previousItem, ...previousOtherProps } = previousProps;
  const { data: nextItem, ...nextOtherProps } = nextProps;
  return shallowEqual(previousItem, nextItem) && shallowEqual(previousOtherProps, nextOtherProps);
}

function InboxMessageCard({
  data: thread,
  merged: isArchivedOrMerged,
  doctorData,
  patientData,
}: Props<ClinicThread | RequestThread>) {
  const navigation = useNavigation();
  const { token = '', lastMessage, date, unread } = thread;
  const bookingRequest = 'requestid' in thread ? thread : undefined;
  const doctor = userMaker(doctorData ?? UserAvatars.server);
  const patientName = usePatientName(patientData);

  const openChat = () => {
    // A new patient's booking request has no patient record (a patient's data at one doctor) yet, and so no token.
    if (token || !bookingRequest) {
      navigation.navigate(ScreenNames.ChatScreen, { selectedToken: token }, chatNavigationOptions);
      return;
    }
    const { requestid: requestToken, status } = bookingRequest;
    const params = { requestToken, status, doctor: doctorData, patient: patientData };
    navigation.navigate(ScreenNames.RequestChatScreen, params, chatNavigationOptions);
  };
  return (
    <ThreadCard
      avatar={{ avatar_url: doctor.avatar, gender: doctor.gender, noBorder: doctor.noAvatarBorder }}
      title={DefaultRawChannelThreads[token]?.threadName ?? doctor.name ?? ''}
      patientName={patientName}
      preview={lastMessage ? getLastMessageText(lastMessage) : 'Need to ask a question? Click here!'}
      date={date}
      unread={unread}
      isArchived={isArchivedOrMerged || bookingRequest?.archived}
      doctorDeleted={'doctorDeleted' in thread && thread.doctorDeleted}
      onPress={openChat}
    />
  );
}

function InboxOrderCard({ data: orderThread }: { data: OrderThread }) {
  const navigation = useNavigation();
  return (
    <ThreadCard
      avatar={{ avatar_url: orderThread.partnerData?.profile_url, noBorder: true }}
      title={getOrderTitle(orderThread)}
      preview={lastOrderMessageText(orderThread)}
      date={orderThread.date}
      unread={orderThread.unread}
      isArchived={orderThread.archived}
      onPress={() => navigation.navigate(ScreenNames.OrderChatScreen, orderThread, chatNavigationOptions)}
    />
  );
}
