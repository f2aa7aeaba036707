import type { Context } from 'hono';

import { toISO } from '../../clock.ts';
import { SeededRandom } from '../../random.ts';
import type { Sandbox } from '../../sandbox.ts';
import { realtime } from '../realtime/realtime.ts';

export type Message = { id?: string; date: string; [field: string]: unknown };

/** With a clinic by the record's token, about a request or an order by its id, in a call by its channel. */
type Kind = 'record' | 'request' | 'order' | 'session';

const pageSize = 20;

/** Every chat's messages. */
export function conversations(sandbox: Sandbox) {
  const written = new Map<string, Message[]>();
  const sources: ((token: string) => Message[])[] = [];
  const random = new SeededRandom('messages');

  /** The newest first. */
  function of(kind: Kind, id: string): Message[] {
    const others = kind === 'record' ? sources.flatMap((source) => source(id)) : [];
    const all = [...others, ...(written.get(`${kind} ${id}`) ?? [])];
    return all.reverse().sort((one, other) => other.date.localeCompare(one.date));
  }

  sandbox.use(realtime).tellLastMessage(({ token }) => Date.parse(of('record', token)[0]?.date ?? '') || undefined);

  return {
    of,

    /** Gives the message its id and date. One that the phone sends again is kept once. */
    add(kind: Kind, id: string, fields: Record<string, unknown>, at = sandbox.clock.now()): Message {
      const list = written.get(`${kind} ${id}`) ?? [];
      written.set(`${kind} ${id}`, list);
      const own = fields.clientRefId ?? fields.refId;
      const known = own ? list.find(({ clientRefId, refId }) => (clientRefId ?? refId) === own) : undefined;
      if (known) return known;
      const message = { ...fields, id: random.id(), date: toISO(at) };
      list.push(message);
      return message;
    },

    /** The newest page, or the one that begins at the call's `lasttimestamp`. */
    page(call: Context, kind: Kind, id: string): Message[] {
      const until = Number(call.req.query('lasttimestamp')) || Number.POSITIVE_INFINITY;
      return of(kind, id)
        .filter(({ date }) => Date.parse(date) <= until)
        .slice(0, pageSize);
    },

    /** What a feature keeps itself and a record's chat shows too, such as its files. */
    include: (source: (token: string) => Message[]) => void sources.push(source),
  };
}
