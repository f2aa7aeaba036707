import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { conversations } from '../messages/conversations.ts';
import { orderDesk } from '../orders/desk.ts';
import { fileDesk } from './fileDesk.ts';
import { files } from './files.ts';

/** The files of an order and of its chat. */
export function orderFiles(sandbox: Sandbox) {
  const { orderOf, byEither } = sandbox.use(orderDesk);
  const { store } = sandbox.use(files);
  const desk = sandbox.use(fileDesk);

  const orderIn = (call: Context) => {
    const order = orderOf(byEither(call), call.req.param('order'));
    if (!order) throw httpError(404, 'The caller has no such order.');
    return order;
  };

  const api = sandbox.host('api').basePath('/api');
  // What belongs to nobody, such as the photo of who comes for a home service.
  api.get('/messages/ordermessages/public/file/:id', (call) => {
    desk.callerOf(call);
    const file = store.find(call.req.param('id'));
    if (!file || file.accountid || file.token) throw httpError(404, 'There is no such public file.');
    return call.json(desk.signed(file));
  });
  for (const path of ['/messages/ordermessages/:order/file/:id', '/medicine/account/orders/:order/files/:id'])
    api.get(path, (call) => {
      const { accountid } = orderIn(call);
      return call.json(desk.signed(desk.require({ accountid }, call.req.param('id'))));
    });
  api.post('/messages/ordermessages/:order/attachment', async (call) => {
    const { orderid, accountid } = orderIn(call);
    const { file, fields } = await desk.receive(call, { accountid });
    const { clientRefId, msg = '' } = fields;
    const { url, ...named } = desk.signed(file);
    const message = { ...named, type: 'file', from: '1', orderid, clientRefId, msg };
    return call.json({ ...sandbox.use(conversations).add('order', orderid, message), url });
  });
}
