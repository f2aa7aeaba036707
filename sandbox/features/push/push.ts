/*
 * Keeps one `Phone` per id in the URL and connects two sides to it: the app, which polls for
 * events and reports tokens, topics and notifications, and the control endpoints, which play the
 * user and the push service. Events go into the queue of a phone and leave it through the
 * `/events` request. Permission, opening events and shared contents are common to all phones.
 * Other features deliver messages by push token through the returned `send`.
 */
import type { PushMessage } from '../../../src/platform/notifications/push.types.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { Phone, type PhoneEvent } from './Phone.ts';

/**
 * Simulates what a phone does outside of the app: it receives push messages, shows notifications, opens links and
 * shares files. Each browser in which the app runs gets its own phone.
 */
export function pushFeature(sandbox: Sandbox) {
  const phones = new Map<string, Phone>();
  // Holds events that were sent before any phone existed. The first phone to be created or used
  // takes them all.
  const eventsForFirstPhone: PhoneEvent[] = [];
  /** The push message or notification with which the user starts the app. The key is "message" or "notification". */
  let initialEvents: Record<string, unknown> = {};
  // One value for all phones; the app reads it from `/permission` as a bare number.
  let notificationPermission = 1;
  let tokenCount = 0;

  // The `splice(0)` empties the waiting list while handing it over, so no second phone gets the
  // same events. `sendEvents` also runs with nothing to deliver; a waiting `/events` request then
  // returns an empty list, and the app has to poll again.
  const getOrCreatePhone = (id: string) => {
    const phone = phones.get(id) ?? new Phone();
    phones.set(id, phone);
    phone.sendEvents(...eventsForFirstPhone.splice(0));
    return phone;
  };
  const sendToAllPhones = (event: PhoneEvent) => {
    // Without phones the loop below does nothing, so the event is kept here instead of being lost.
    if (!phones.size) eventsForFirstPhone.push(event);
    for (const phone of phones.values()) phone.sendEvents(event);
  };
  // The counter is shared by all phones, which keeps tokens unique: if one phone gets
  // `push-token-1`, the next renewal on any phone gives `push-token-2`.
  const renewToken = (phone: Phone) => {
    tokenCount += 1;
    phone.pushToken = `push-token-${tokenCount}`;
    return phone.pushToken;
  };

  const routes = sandbox.host('insight').basePath('/phone/:id');
  routes.get('/events', async (context) => {
    const phone = getOrCreatePhone(context.req.param('id'));
    return context.json(await phone.fetchEvents(context.req.raw.signal));
  });
  routes.get('/permission', (context) => context.json(notificationPermission));
  routes.get('/opening/:kind', (context) => {
    // Takes the requested event out of `initialEvents`, so that it opens the app once. With `{
    // message: m }`, the first request for "message" returns `m`, and the second returns null. The
    // other kind stays available.
    const { [context.req.param('kind')]: requestedEvent = null, ...otherEvents } = initialEvents;
    initialEvents = otherEvents;
    return context.json(requestedEvent);
  });
  routes.post('/token', (context) => {
    const phone = getOrCreatePhone(context.req.param('id'));
    // Asking repeatedly returns the same token; a new one is made only while the phone has none.
    return context.json(phone.pushToken || renewToken(phone));
  });
  routes.delete('/token', (context) => {
    // An empty string stands for "no token", so the next POST creates a new one.
    getOrCreatePhone(context.req.param('id')).pushToken = '';
    return context.json({});
  });
  routes.put('/topics/:topic', (context) => {
    getOrCreatePhone(context.req.param('id')).topics.add(context.req.param('topic'));
    return context.json({});
  });
  routes.delete('/topics/:topic', (context) => {
    getOrCreatePhone(context.req.param('id')).topics.delete(context.req.param('topic'));
    return context.json({});
  });
  routes.post('/notifications', async (context) => {
    getOrCreatePhone(context.req.param('id')).showNotification(await context.req.json());
    return context.json({});
  });
  routes.delete('/notifications', (context) => {
    getOrCreatePhone(context.req.param('id')).notifications = [];
    return context.json({});
  });
  routes.delete('/notifications/:notification', (context) => {
    getOrCreatePhone(context.req.param('id')).removeNotification(context.req.param('notification'));
    return context.json({});
  });

  // One list for all phones; the phone id in the path plays no part.
  const sharedContents: unknown[] = [];
  routes.post('/shares', async (context) => {
    sharedContents.push(await context.req.json());
    return context.json({});
  });

  const { control } = sandbox;
  control.get('/shares', 'Lists the texts and files that patients have shared with other apps.', (context) =>
    context.json(sharedContents),
  );
  control.get('/push', 'Lists the phones. `tray` contains the notifications that the phone shows.', (context) => {
    const phoneDetails = [...phones.values()].map(({ pushToken: token, topics, notifications: tray }) => ({
      token,
      topics: [...topics],
      tray,
    }));
    return context.json(phoneDetails);
  });
  control.post(
    '/push',
    'Sends a push message. With `opened: true`, the phone has shown it as a notification, and the user presses it.',
    async (context) => {
      // `opened` is meant for the sandbox only, so it is split off and the app receives the rest
      // as the message.
      const { opened: isOpened, ...message } = await context.req.json<PushMessage & { opened?: boolean }>();
      if (!message.data && !message.notification) throw httpError(400, 'A message needs `data` or a `notification`.');
      sendToAllPhones({ kind: isOpened ? 'openedMessage' : 'message', value: message });
      return context.json({});
    },
  );
  control.post('/push/press', 'The user presses the notification with this `id`, or the newest.', async (context) => {
    const { id } = await context.req.json<{ id?: string }>();
    // `map` reaches every phone, whereas `some` would stop at the first success. Generated ids are
    // counted per phone, so the same id can exist on several phones, and each of them presses its
    // own. The 404 below is for the case that no phone had a match.
    const results = [...phones.values()].map((phone) => phone.pressNotification(id));
    const wasPressed = results.includes(true);
    return wasPressed ? context.json({}) : context.json({ message: 'There is no such notification.' }, 404);
  });
  control.post(
    '/push/opening',
    'Sets the `message` or `notification` with which the user starts the app the next time.',
    async (context) => {
      // Replaces both kinds at once: setting only a `message` discards a `notification` that was
      // still waiting.
      initialEvents = await context.req.json();
      return context.json({});
    },
  );
  control.post('/push/permission', 'Sets the `status` of the permission to show notifications.', async (context) => {
    const { status } = await parseBody(context);
    if (typeof status !== 'number') throw httpError(400, 'The status must be a number.');
    notificationPermission = status;
    return context.json({});
  });
  control.post('/push/token', 'Gives a new push token to each phone.', (context) => {
    // The new token replaces the old one at once, so `send` no longer reaches a phone under its
    // former token, even before the app has fetched this event.
    for (const phone of phones.values()) phone.sendEvents({ kind: 'token', value: renewToken(phone) });
    return context.json({});
  });
  control.post('/push/link', 'Opens the URL in `address` in the app.', async (context) => {
    const { address: url } = await parseTexts(context, 'address');
    if (!url) throw httpError(400, 'This needs an `address`.');
    sendToAllPhones({ kind: 'link', value: url });
    return context.json({});
  });

  control.addSection('Notifications', () => {
    const notifications = [...phones.values()].flatMap((phone) => phone.notifications);
    // `filter(Boolean)` avoids a stray colon: a title and a body give "Title: body", a title alone
    // gives "Title".
    const notificationRows = notifications.map(({ id, title, body }) => ({
      text: [title, body].filter(Boolean).join(': '),
      buttons: [{ label: 'Press', postPath: '/push/press', fixedFields: { id } }],
    }));
    const sampleURL = `${sandbox.getOrigin('site')}/doctor/rvillare`;
    const linkRow = {
      text: 'A link to the app',
      buttons: [{ label: 'Open', postPath: '/push/link', editableFields: { address: sampleURL } }],
    };
    return [...notificationRows, linkRow];
  });

  return {
    // Matches the current tokens only. Unlike `sendToAllPhones`, it keeps nothing for later if no
    // phone matches.
    send(message: PushMessage, pushTokens: string[]) {
      for (const phone of phones.values())
        if (pushTokens.includes(phone.pushToken)) phone.sendEvents({ kind: 'message', value: message });
    },
  };
}
