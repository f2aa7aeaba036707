import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { appointments } from '../appointments/appointments.ts';
import { isOpen } from '../appointments/Booking.ts';
import { orderDesk } from '../orders/desk.ts';
import { records } from '../records/records.ts';
import { conversations } from './conversations.ts';

const refused = { result: -9 };

/** Reading and writing in the patient's chats. */
export function messages(sandbox: Sandbox) {
  const chats = sandbox.use(conversations);
  const { sessions } = sandbox.use(accounts);
  const { require } = sandbox.use(records);
  const { book } = sandbox.use(appointments);
  const { orderOf, byEither } = sandbox.use(orderDesk);

  const requestIn = (call: Context) => {
    const booking = book.find(call.req.param('id') ?? '');
    if (booking?.accountid !== sessions.require(call).id) throw httpError(404, 'The account has no such request.');
    return booking;
  };
  const orderIn = (call: Context) => {
    const order = orderOf(byEither(call), call.req.param('id'));
    if (!order) throw httpError(404, 'The caller has no such order.');
    return order;
  };
  /** Blanks are sent as they were typed. */
  const writtenIn = async (call: Context) => {
    const { msg } = await call.req.json();
    const { clientRefId } = await parseTexts(call, 'clientRefId');
    return typeof msg === 'string' && msg ? { msg, clientRefId: clientRefId || undefined } : undefined;
  };

  const api = sandbox.host('api').basePath('/api/messages');
  api.get('/combined', (call) => call.json(chats.page(call, 'record', require(call).token)));
  api.post('/send', async (call) => {
    const { token, blockmessage, merged } = require(call);
    const text = await writtenIn(call);
    if (!text || blockmessage || merged) return call.json(refused);
    return call.json({ result: 1, ...chats.add('record', token, { ...text, msgtype: 'message', from: 0, token }) });
  });

  api.get('/appointments/:id', (call) => call.json(chats.of('request', requestIn(call).id)));
  api.post('/appointments/:id/send', async (call) => {
    const booking = requestIn(call);
    const text = await writtenIn(call);
    if (!text || !isOpen(booking)) return call.json(refused);
    const fields = { ...text, msgtype: 'message', from: 0, requesttoken: booking.id };
    return call.json({ result: 1, ...chats.add('request', booking.id, fields) });
  });

  api.get('/ordermessages/:id', (call) => call.json(chats.page(call, 'order', orderIn(call).orderid)));
  api.post('/ordermessages/:id', async (call) => {
    const { orderid } = orderIn(call);
    const text = await writtenIn(call);
    return call.json(text ? chats.add('order', orderid, { ...text, type: 'msg', from: '1', orderid }) : refused);
  });

  api.get('/session/:channel', (call) => {
    const { token } = require(call);
    const said = chats.of('session', call.req.param('channel'));
    return call.json(said.filter((message) => message.token === token).reverse());
  });
}
