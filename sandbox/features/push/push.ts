import type { PushMessage } from '../../../src/platform/notifications/push.types.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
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
  host.delete('/notifications', (call) => {
    phoneOf(call.req.param('id')).tray = [];
    return call.json({});
  });
  host.delete('/notifications/:notification', (call) => {
    phoneOf(call.req.param('id')).cancel(call.req.param('notification'));
    return call.json({});
  });

  const shares: unknown[] = [];
  host.post('/shares', async (call) => {
    shares.push(await call.req.json());
    return call.json({});
  });

  const { control } = sandbox;
  control.get('/shares', 'Lists what the app has handed to other apps to share.', (call) => call.json(shares));
  control.get('/push', 'Lists each phone with its token, its topics and the notifications that it shows.', (call) =>
    call.json([...phones.values()].map(({ token, topics, tray }) => ({ token, topics: [...topics], tray }))),
  );
  control.post(
    '/push',
    'A message arrives; with `opened`, the system has shown it and the user presses it.',
    async (call) => {
      const { opened, ...value } = await call.req.json<PushMessage & { opened?: boolean }>();
      if (!value.data && !value.notification) throw httpError(400, 'A message needs `data` or a `notification`.');
      tellAll({ kind: opened ? 'openedMessage' : 'message', value });
      return call.json({});
    },
  );
  control.post('/push/press', 'The user presses the notification with this `id`, or the newest.', async (call) => {
    const { id } = await call.req.json<{ id?: string }>();
    const pressed = [...phones.values()].filter((phone) => phone.press(id)).length;
    return pressed ? call.json({}) : call.json({ message: 'No such notification is shown.' }, 404);
  });
  control.post(
    '/push/opening',
    'Names the `message` or `notification` whose press starts the app the next time.',
    async (call) => {
      opening = await call.req.json();
      return call.json({});
    },
  );
  control.post('/push/permission', 'The user’s answer to notifications becomes this `status`.', async (call) => {
    const { status } = await parseBody(call);
    if (typeof status !== 'number') throw httpError(400, 'The status must be a number.');
    permission = status;
    return call.json({});
  });
  control.post('/push/token', 'Every phone gets a new token.', (call) => {
    for (const phone of phones.values()) phone.tell({ kind: 'token', value: renewToken(phone) });
    return call.json({});
  });
  control.post('/push/link', 'The system hands this `address` to the running app.', async (call) => {
    const { address } = await parseTexts(call, 'address');
    if (!address) throw httpError(400, 'A link needs an address.');
    tellAll({ kind: 'link', value: address });
    return call.json({});
  });

  control.section('Notifications', () => [
    ...[...phones.values()]
      .flatMap(({ tray }) => tray)
      .map(({ id, title, body }) => ({
        text: [title, body].filter(Boolean).join(': '),
        buttons: [{ label: 'Press', post: '/push/press', body: { id } }],
      })),
    {
      text: 'A link that the system hands to the app',
      buttons: [
        { label: 'Open', post: '/push/link', fields: { address: `${sandbox.origin('site')}/doctor/rvillare` } },
      ],
    },
  ]);

  return {
    /** Sends a message to the devices with these tokens. */
    send(message: PushMessage, to: string[]) {
      for (const phone of phones.values())
        if (to.includes(phone.token)) phone.tell({ kind: 'message', value: message });
    },
  };
}
