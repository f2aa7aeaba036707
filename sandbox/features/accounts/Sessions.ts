import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type { Clock } from '../../clock.ts';
import type { Account } from './AccountBook.ts';

const month = 30 * 86_400_000;

/** Who is signed in. An access token has the form of a web token and says whose it is and when it ends. */
export class Sessions {
  private readonly open = new Map<string, { account: Account; end: number }>();
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  start(account: Account, lifetime = month): string {
    const end = this.clock.now() + lifetime;
    const claims = { accountid: account.id, exp: Math.floor(end / 1000) };
    const token = [{ alg: 'HS256', typ: 'JWT' }, claims, randomUUID()].map(encode).join('.');
    this.open.set(token, { account, end });
    return token;
  }

  /** Ends every session of the account. */
  end(account: Account): void {
    for (const [token, session] of this.open) if (session.account === account) this.open.delete(token);
  }

  /** The account whose access token a call carries, if any. */
  find(call: Context): Account | undefined {
    const [scheme, token = ''] = (call.req.header('authorization') ?? '').split(' ');
    return scheme === 'Access' ? this.withToken(token) : undefined;
  }

  withToken(token: string): Account | undefined {
    const session = this.open.get(token);
    return session && session.end > this.clock.now() ? session.account : undefined;
  }

  /** The same for calls that need one: without it they end here. */
  require(call: Context): Account {
    if (!call.req.header('authorization')) throw new HTTPException(401, { message: 'Sign in first.' });
    const account = this.find(call);
    if (!account) throw new HTTPException(403, { message: 'This session has ended, or is no account session.' });
    return account;
  }
}

const encode = (content: unknown) => Buffer.from(JSON.stringify(content)).toString('base64url');
