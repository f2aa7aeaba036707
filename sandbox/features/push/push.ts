import type { PushMessage } from '../../../src/platform/push.types.ts';
import type { Sandbox } from '../../sandbox.ts';
import { Phone, type PhoneEvent } from './Phone.ts';

/** Brings push messages, presses of notifications and links to the app, and keeps what the app shows. */
export function push(sandbox: Sandbox) {
  const phones = new Map<string, Phone>();
  // What happens before the first phone has called waits for it.
  const early: PhoneEvent[] = [];
  let opening: Record<string, unknown> = {};
  let permission = 1;
  let tokens = 0;

  const phoneOf = (id: string) => {
    const phone = phones.get(id) ?? new Phone();
    phones.set(id, phone);
    phone.tell(...early.splice(0));
    return phone;
  };
  const tellAll = (event: PhoneEvent) => {
    if (!phones.size) early.push(event);
    for (const phone of phones.values()) phone.tell(event);
  };
  const renewToken = (phone: Phone) => {
    tokens += 1;
    phone.token = `push-token-${tokens}`;
    return phone.token;
  };

  const host = sandbox.host('insight').basePath('/phone/:id');
  host.get('/events', async (call) => call.json(await phoneOf(call.req.param('id')).nextEvents(call.req.raw.signal)));
  host.get('/permission', (call) => call.json(permission));
  host.get('/opening/:kind', (call) => {
    const { [call.req.param('kind')]: answer = null, ...others } = opening;
    opening = others;
    return call.json(answer);
  });
  host.post('/token', (call) => {
    const phone = phoneOf(call.req.param('id'));
    return call.json(phone.token || renewToken(phone));
  });
  host.delete('/token', (call) => {
    phoneOf(call.req.param('id')).token = '';
    return call.json({});
  });
  host.put('/topics/:topic', (call) => {
    phoneOf(call.req.param('id')).topics.add(call.req.param('topic'));
    return call.json({});
  });
  host.delete('/topics/:topic', (call) => {
    phoneOf(call.req.param('id')).topics.delete(call.req.param('topic'));
    return call.json({});
  });
  host.post('/notifications', async (call) => {
    phoneOf(call.req.param('id')).show(await call.req.json());
    return call.json({});
  });
  host.delete('/notifications/:notification', (call) => {
    phoneOf(call.req.param('id')).cancel(call.req.param('notification'));
    return call.json({});
  });

  const { control } = sandbox;
  control.get('/push', (call) =>
    call.json([...phones.values()].map(({ token, topics, tray }) => ({ token, topics: [...topics], tray }))),
  );
  /** A message arrives; with `opened`, the system has shown it and the user presses it. */
  control.post('/push', async (call) => {
    const { opened, ...value } = await call.req.json<PushMessage & { opened?: boolean }>();
    tellAll({ kind: opened ? 'openedMessage' : 'message', value });
    return call.json({});
  });
  control.post('/push/press', async (call) => {
    const { id } = await call.req.json<{ id?: string }>();
    const pressed = [...phones.values()].filter((phone) => phone.press(id)).length;
    return pressed ? call.json({}) : call.json({ message: 'No such notification is shown.' }, 404);
  });
  /** The `message` or `notification` whose press starts the app the next time. */
  control.post('/push/opening', async (call) => {
    opening = await call.req.json();
    return call.json({});
  });
  control.post('/push/permission', async (call) => {
    permission = (await call.req.json<{ status: number }>()).status;
    return call.json({});
  });
  control.post('/push/token', (call) => {
    for (const phone of phones.values()) phone.tell({ kind: 'token', value: renewToken(phone) });
    return call.json({});
  });
  /** The system hands a link to the running app. */
  control.post('/push/link', async (call) => {
    tellAll({ kind: 'link', value: (await call.req.json<{ address: string }>()).address });
    return call.json({});
  });

  return {
    /** Sends a message to the devices with these tokens. */
    send(message: PushMessage, to: string[]) {
      for (const phone of phones.values())
        if (to.includes(phone.token)) phone.tell({ kind: 'message', value: message });
    },
  };
}
