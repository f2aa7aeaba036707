import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointments } from '../appointments/appointments.ts';
import { conversations } from '../messages/conversations.ts';
import { fileDesk } from './fileDesk.ts';

/** Files that patients send in the chat with a clinic. */
export function attachments(sandbox: Sandbox) {
  const desk = sandbox.use(fileDesk);
  const chats = sandbox.use(conversations);
  const { book } = sandbox.use(appointments);
  const api = sandbox.host('api').basePath('/api/messages/attachment');

  api.get('/', (call) => call.json(desk.signed(desk.require(desk.callerOf(call), call.req.query('uploadid')))));
  api.post('/', async (call) => {
    const caller = desk.callerOf(call);
    const { file, fields } = await desk.receive(call, caller);
    const { message = '', requesttoken = '' } = fields;
    if (!caller.token && book.find(requesttoken)?.accountid !== caller.accountid) return call.json({ result: 0 });
    const datecreated = toISO(sandbox.clock.now());
    const { url, ...named } = desk.signed(file);
    const fileMessage = { ...named, msgtype: 'attachment', from: 0, msg: message, datecreated };
    const sent = caller.token
      ? chats.add('record', caller.token, { ...fileMessage, token: caller.token })
      : chats.add('request', requesttoken, { ...fileMessage, requesttoken });
    return call.json({ result: 1, ...sent, url });
  });
}
