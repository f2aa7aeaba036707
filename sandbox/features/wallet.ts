/*
 * Answers the loyalty points request with the same 250 points for each account, after the session
 * check.
 */
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';

/** An account's loyalty points. */
export function wallet(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  sandbox.host('api').get('/api/wallet/account', (call) => {
    sessions.require(call);
    return call.json({ result: 1, data: { loyaltypoints: 250 } });
  });
}
