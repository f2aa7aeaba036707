import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { chatSenders, chatStoreFeature } from '../messages/chatStore.ts';
import { fileServiceFeature } from './fileServices.ts';

const rejectedResponse = { result: 0 };

/** Adds the endpoints for files that patients send in a chat with a clinic. */
export function attachmentFeature(sandbox: Sandbox) {
  const { serializeFile, getCaller, requireFile, storeUpload } = sandbox.getFeature(fileServiceFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const { appointmentStore } = sandbox.getFeature(appointmentFeature);
  const api = sandbox.host('api').basePath('/api/messages/attachment');

  api.get('/', (context) => {
    const file = requireFile(getCaller(context), context.req.query('uploadid'));
    return context.json(serializeFile(file));
  });
  api.post('/', async (context) => {
    const { accountid, token } = getCaller(context);
    const { file, fields } = await storeUpload(context, { accountid, token });
    // Patients with a record send the file in the chat of this record (`token`). New patients have no record yet, so
    // they send the file in the chat about their booking.
    const { message: messageText = '', requesttoken: bookingRequestID = '' } = fields;
    const isOwnRequest = appointmentStore.find(bookingRequestID)?.accountid === accountid;
    if (!token && !isOwnRequest) return context.json(rejectedResponse);

    const datecreated = toISO(sandbox.clock.now());
    // Store the message without the signed URL, because the URL expires.
    const { url, ...fileDetails } = serializeFile(file);
    const messageFields = {
      ...fileDetails,
      msgtype: 'attachment',
      from: chatSenders.patient,
      msg: messageText,
      datecreated,
    };
    const message = token
      ? chatStore.add('record', token, { ...messageFields, token })
      : chatStore.add('request', bookingRequestID, { ...messageFields, requesttoken: bookingRequestID });
    return context.json({ result: 1, ...message, url });
  });
}
