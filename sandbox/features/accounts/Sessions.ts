import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { type Clock, dayMs } from '../../clock.ts';
import type { Account } from './AccountStore.ts';

const defaultLifetime = 30 * dayMs;

/** The signed-in accounts, by access token. */
export class Sessions {
  private readonly sessions = new Map<string, { account: Account; endTime: number }>();
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /**
   * Signs an account in. Returns the access token, a JSON web token with the account's id and the session's end time.
   */
  start(account: Account, lifetime = defaultLifetime): string {
    const endTime = this.clock.now() + lifetime;
    const header = { alg: 'HS256', typ: 'JWT' };
    const claims = { accountid: account.id, exp: Math.floor(endTime / 1000) };
    const signature = randomUUID();
    const accessToken = [header, claims, signature].map(encodeTokenPart).join('.');
    this.sessions.set(accessToken, { account, endTime });
    return accessToken;
  }

  endAll(account: Account): void {
    for (const [accessToken, session] of this.sessions) {
      if (session.account === account) this.sessions.delete(accessToken);
    }
  }

  /** Returns the account that sent a request, if the request has a valid access token. */
  findAccount(context: Context): Account | undefined {
    const [scheme, accessToken = ''] = (context.req.header('authorization') ?? '').split(' ');
    return scheme === 'Access' ? this.findByToken(accessToken) : undefined;
  }

  findByToken(accessToken: string): Account | undefined {
    const session = this.sessions.get(accessToken);
    const isValid = session && session.endTime > this.clock.now();
    return isValid ? session.account : undefined;
  }

  /** Returns the account that sent a request. Throws an HTTP error if the request has no valid access token. */
  requireAccount(context: Context): Account {
    if (!context.req.header('authorization')) throw new HTTPException(401, { message: 'Sign in first.' });
    const account = this.findAccount(context);
    if (!account) throw new HTTPException(403, { message: 'This session has ended, or is no account session.' });
    return account;
  }
}

const encodeTokenPart = (content: unknown) => Buffer.from(JSON.stringify(content)).toString('base64url');
