/*
 * Lets the app read and send chat messages as the patient, under `/api/messages`. Each handler
 * first finds the record, booking request or order that the chat belongs to and checks that the
 * caller may use it, then reads the message and passes it to the chat store. The store adds the ID
 * and date and recognises repeated messages, so the handlers only decide who may write and which
 * fields a message has.
 */
import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { isOpenRequest } from '../appointments/Booking.ts';
import { orderServiceFeature } from '../orders/orderServices.ts';
import { recordFeature } from '../records/records.ts';
import { chatSenders, chatStoreFeature, orderChatSenders } from './chatStore.ts';

/**
 * Sent with HTTP status 200 when a message is refused, so the app has to look at `result`.
 */
const rejectedResponse = { result: -9 };

export function messageFeature(sandbox: Sandbox) {
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const { sessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const { appointmentStore } = sandbox.getFeature(appointmentFeature);
  const { findOrderOfCaller, getCaller } = sandbox.getFeature(orderServiceFeature);

  const requireBookingRequest = (context: Context) => {
    const booking = appointmentStore.find(context.req.param('id') ?? '');
    // The account is required even if the booking doesn't exist. A booking of another account
    // gives the same 404 as a missing one.
    const isOwnBooking = booking?.accountid === sessions.requireAccount(context).id;
    if (!booking || !isOwnBooking) throw httpError(404, 'The account has no such request.');
    return booking;
  };
  const requireOrder = (context: Context) => {
    const order = findOrderOfCaller(getCaller(context), context.req.param('id'));
    if (!order) throw httpError(404, 'The caller has no such order.');
    return order;
  };
  /** Reads the chat message in a request. Returns undefined if the message has no text. */
  const parseMessage = async (context: Context) => {
    // Don't use `parseTexts` here, because it would trim the message.
    const { msg } = await context.req.json();
    const { clientRefId } = await parseTexts(context, 'clientRefId');
    if (typeof msg !== 'string' || !msg) return undefined;
    // An empty `clientRefId` becomes undefined, so the store treats the message as one without an
    // ID and always adds it.
    return { msg, clientRefId: clientRefId || undefined };
  };

  const api = sandbox.host('api').basePath('/api/messages');
  api.get('/combined', (context) => context.json(chatStore.getPage(context, 'record', requireRecord(context).token)));
  api.post('/send', async (context) => {
    const { token, blockmessage: isBlocked, merged: isMerged } = requireRecord(context);
    const message = await parseMessage(context);
    // A blocked or merged record can still be read through `/combined`, but it takes no new
    // messages.
    if (!message || isBlocked || isMerged) return context.json(rejectedResponse);
    const fields = { ...message, msgtype: 'message', from: chatSenders.patient, token };
    // If the app repeats a message with the same `clientRefId`, the store returns the first one,
    // so the answer has the same `id` and `date` again.
    return context.json({ result: 1, ...chatStore.add('record', token, fields) });
  });

  // Returns the whole chat, without pages, unlike the chats of records and orders.
  api.get('/appointments/:id', (context) =>
    context.json(chatStore.getMessages('request', requireBookingRequest(context).id)),
  );
  api.post('/appointments/:id/send', async (context) => {
    const booking = requireBookingRequest(context);
    const message = await parseMessage(context);
    // Once a request is no longer open, its chat can only be read.
    if (!message || !isOpenRequest(booking)) return context.json(rejectedResponse);
    const fields = { ...message, msgtype: 'message', from: chatSenders.patient, requesttoken: booking.id };
    return context.json({ result: 1, ...chatStore.add('request', booking.id, fields) });
  });

  api.get('/ordermessages/:id', (context) => {
    const { orderid } = requireOrder(context);
    return context.json(chatStore.getPage(context, 'order', orderid));
  });
  api.post('/ordermessages/:id', async (context) => {
    const { orderid } = requireOrder(context);
    const message = await parseMessage(context);
    if (!message) return context.json(rejectedResponse);
    // Order chats have their own format: `type` instead of `msgtype`, and senders that are
    // strings. The answer below also has no `result` when the message is stored.
    const fields = { ...message, type: 'msg', from: orderChatSenders.patient, orderid };
    return context.json(chatStore.add('order', orderid, fields));
  });

  api.get('/session/:channel', (context) => {
    const { token } = requireRecord(context);
    const messagesOfCall = chatStore.getMessages('session', context.req.param('channel'));
    // The channel comes from the path, so this keeps only messages with the token of the caller's
    // record.
    const messagesOfRecord = messagesOfCall.filter((message) => message.token === token);
    // This list is oldest first, unlike the other chats. Reversing in place is fine, because
    // `filter` has created a new array.
    return context.json(messagesOfRecord.reverse());
  });
}
