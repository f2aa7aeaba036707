import { getCurrentTime } from '@/core/clock';
import { enqueue } from '@/core/navigation/queue';
import { getActiveCall } from '@/core/navigation/queueCalls';
import type { RouteName } from '@/core/navigation/Route';
import { retryOnOutage } from '@/core/reading/retry';
import { GetAccessToken, getTokenObject } from '@/core/requests/account';
import { id, listOf, number, text } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { GetFiles } from '@/modules/files/cloud/GetFiles';
import { PageTypes } from '@/modules/files/kinds';
import { receivedFileSchema } from '@/modules/files/schemas';
import { Files } from '@/modules/files/slice';
import { statusCodes } from '@/modules/orders/constants';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';
import type { OrderRecord } from '@/modules/orders/schemas';
import { updateMsgOrderData } from '@/modules/orders/service';

import { channelIDCreator } from '../channels';
import type { ChatItem } from '../chatItem';
import { getPatientFirstName } from '../order/contexts';
import { chatItemSchema } from '../schemas';
import { isStored, updateOrAddMessage } from '../updateOrAddMessage';
import {
  extractUpdatedOrderData,
  socketOrderMessageCleaner,
  socketRoomMessageCleaner,
  socketSessionMessageCleaner,
} from './cleaners';

/** Milliseconds: a burst of shared materials causes one fetch. */
const materialsPause = 800;
let materialsFetch: ReturnType<typeof setTimeout> | undefined;

/** The event as a message; none if it names a patient record that the account doesn't hold. */
function readEvent(payload: unknown): ChatItem | undefined {
  const message = GetAccessToken() ? chatItemSchema(payload) : undefined;
  return message?.token && !getTokenObject(message.token) ? undefined : message;
}

export function onRoomMessage(payload: unknown): void {
  const message = readEvent(payload);
  const { token, requesttoken } = message ?? {};
  if (!message || !(token || requesttoken)) return;
  const isKnown =
    token || store.getState().EventsList.newRequests.some((request) => getAppointmentId(request) === requesttoken);
  if (!isKnown) retryOnOutage(getAppointmentRequests).catch(() => {});
  const channel = token ? channelIDCreator.combined(token) : channelIDCreator.appointments(requesttoken);
  updateOrAddMessage(socketRoomMessageCleaner(message), channel);
}

export function onSessionMessage(payload: unknown): void {
  const message = readEvent(payload);
  if (!message?.token || !message.channelid) return;
  updateOrAddMessage(socketSessionMessageCleaner(message), channelIDCreator.session(message.token, message.channelid));
}

export async function onOrderMessage(payload: unknown): Promise<void> {
  const given = readEvent(payload);
  if (!given?.orderid) return;
  const { token, orderid } = given;
  const message = socketOrderMessageCleaner(given);
  const channel = channelIDCreator.order(token, orderid);
  if (isStored(message, channel)) return;
  updateOrAddMessage(message, channel);

  const order = store.getState().Delivery.orderData[appendTokenAndParam(token, orderid)];
  updateMsgOrderData(token, orderid, extractUpdatedOrderData(message), order);
  await pharmacyMessageSideEffect(message, order);
}

/** A call that rings or is being joined doesn't count as running yet. */
const callScreens: RouteName[] = ['Flow__Calls/IncomingCall', 'Flow__Calls/Conference'];

/** Tells the patient, wherever in the app, what the pharmacist has done. */
async function pharmacyMessageSideEffect(message: ChatItem, order?: OrderRecord): Promise<void> {
  if (await getActiveCall()) return;
  const params = {
    firstName: getPatientFirstName(order),
    orderid: order?.orderid || message.orderid,
    pharmacistInfo: { name: id(message.assigneduserid) },
  };
  if (message.type === 'orderstatus' && number(message.orderstatus) === statusCodes.PHARMACIST_ASSIGNED) {
    const name = 'Modal__PharmacyPharmacistAssigned';
    await enqueue('SOCKET')({ name, params, excludedScreens: ['Flow__Chat/OrderChatScreen', ...callScreens] });
  }
  if (message.type === 'orderunavailableitems') {
    const unavailableItems = listOf(text)(message.unavailableItems) ?? [];
    const name = 'Modal__PharmacistUnavailableItems';
    await enqueue('SOCKET')({ name, params: { ...params, unavailableItems }, excludedScreens: callScreens });
  }
}

export function sharedFileHandler(payload: unknown): void {
  const file = readEvent(payload);
  if (!file?.uploadid || !file.channelid || !file.token) return;
  const customform = text(file.customform) || text(file.customformname) || '';
  const item = { msgtype: 'file', received: getCurrentTime().toISOString(), ...file, customform };
  const channel = channelIDCreator.combined(file.token);

  if (file.pagetype === PageTypes.educ) {
    clearTimeout(materialsFetch);
    materialsFetch = setTimeout(() => GetAccessToken() && retryOnOutage(GetFiles.educ).catch(() => {}), materialsPause);
    updateOrAddMessage({ ...item, msgtype: 'educ' }, channel);
    return;
  }
  updateOrAddMessage(item, channel);
  const isListed = store.getState().Files.session[file.token]?.all?.some(({ uploadid }) => uploadid === file.uploadid);
  if (!isListed) store.dispatch(Files.addToStart(receivedFileSchema(item), 'session', 'all'));
}
