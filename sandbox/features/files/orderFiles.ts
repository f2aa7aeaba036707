import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { chatStoreFeature, orderChatSenders } from '../messages/chatStore.ts';
import { orderServiceFeature } from '../orders/orderServices.ts';
import { fileServiceFeature } from './fileServices.ts';
import { fileFeature } from './files.ts';

/** Adds the endpoints for the files of an order, and for the files in its chat. */
export function orderFileFeature(sandbox: Sandbox) {
  const { findOrderOfCaller, getCaller: getOrderCaller } = sandbox.getFeature(orderServiceFeature);
  const { fileStore } = sandbox.getFeature(fileFeature);
  const { getCaller, requireFile, serializeFile, storeUpload } = sandbox.getFeature(fileServiceFeature);

  const requireOrder = (context: Context) => {
    const order = findOrderOfCaller(getOrderCaller(context), context.req.param('order'));
    if (!order) throw httpError(404, 'The caller has no such order.');
    return order;
  };

  const api = sandbox.host('api').basePath('/api');
  // Public files, such as the photo of the employee who visits the patient, have no owner.
  api.get('/messages/ordermessages/public/file/:id', (context) => {
    // `getCaller` throws an error unless the request has a valid credential.
    getCaller(context);
    const file = fileStore.find(context.req.param('id'));
    if (!file || file.accountid || file.token) throw httpError(404, 'There is no such public file.');
    return context.json(serializeFile(file));
  });
  for (const path of ['/messages/ordermessages/:order/file/:id', '/medicine/account/orders/:order/files/:id'])
    api.get(path, (context) => {
      const { accountid } = requireOrder(context);
      const file = requireFile({ accountid }, context.req.param('id'));
      return context.json(serializeFile(file));
    });
  api.post('/messages/ordermessages/:order/attachment', async (context) => {
    const { orderid, accountid } = requireOrder(context);
    const { file, fields } = await storeUpload(context, { accountid });
    const { clientRefId, msg = '' } = fields;
    // Store the message without the signed URL, because the URL expires.
    const { url, ...fileDetails } = serializeFile(file);
    const messageFields = { ...fileDetails, type: 'file', from: orderChatSenders.patient, orderid, clientRefId, msg };
    const message = sandbox.getFeature(chatStoreFeature).add('order', orderid, messageFields);
    return context.json({ ...message, url });
  });
}
