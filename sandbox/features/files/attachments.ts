import type { Sandbox } from '../../sandbox.ts';
import { fileDesk } from './fileDesk.ts';

/** Files that patients send in the chat with a clinic. */
export function attachments(sandbox: Sandbox) {
  const desk = sandbox.use(fileDesk);
  const api = sandbox.host('api').basePath('/api/messages/attachment');

  api.get('/', (call) => call.json(desk.signed(desk.require(desk.callerOf(call), call.req.query('uploadid')))));
  api.post('/', async (call) => {
    const caller = desk.callerOf(call);
    const { file, fields } = await desk.receive(call, caller);
    const { message = '', requesttoken } = fields;
    if (!caller.token && !requesttoken) return call.json({ result: 0 });
    const datecreated = new Date(sandbox.clock.now()).toISOString();
    // COMING: the message joins its chat, for whoever fetches that later
    const sent = { msgtype: 'attachment', from: 0, msg: message, token: caller.token, requesttoken, datecreated };
    return call.json({ result: 1, ...sent, ...desk.signed(file) });
  });
}
