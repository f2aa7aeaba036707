import { restore } from '@/core/store/restore';

import { Account, accountReducer } from './slice';

const valid = (token: string, accesstoken = `key-${token}`) => ({ token, verified: true, accesstoken });
const start = (tokens: object[]) =>
  accountReducer(undefined, Account.updateAccountDetails({ tokens: tokens as never, firstname: 'Ana' }));

const accessToken = (claims: object) => `head.${btoa(JSON.stringify(claims)).replaceAll('=', '')}.signature`;

it('takes the records over only when it is told to, everything else always', () => {
  const state = start([valid('a')]);
  const next = accountReducer(
    state,
    Account.updateAccountDetails({ firstname: 'Bea', tokens: [], bypassTokenCheck: true }),
  );
  expect(next.details.firstname).toBe('Bea');
  expect(next.details.validTokenObjects).toBe(state.details.validTokenObjects);
});

it('keeps the first valid record of each token, also after a restart', () => {
  const records = [{ token: 'a', verified: false }, valid('a', 'first'), valid('a', 'second'), { token: 'b' }];
  const { details } = start(records);
  expect(details.validTokenObjects).toEqual([valid('a', 'first')]);

  const saved = { Account: { details: { tokens: records } } };
  expect(accountReducer(undefined, restore(saved)).details.validTokenObjectsByToken).toEqual({
    a: valid('a', 'first'),
  });
});

it('moves a claimed record to the end and forgets the claim', () => {
  const asked = accountReducer(start([{ token: 'a' }, valid('b')]), Account.updateClaimData('a', { verifytoken: 'v' }));
  const claimed = accountReducer(asked, Account.tokenClaimed('a', { accesstoken: 'new' }));
  expect(claimed.details.tokens).toEqual([valid('b'), valid('a', 'new')]);
  expect(claimed.details.validTokenObjects).toHaveLength(2);
  expect(claimed.claim).toEqual({});
});

it('reads who and until when from the access token, and survives a broken one', () => {
  const signedIn = accountReducer(undefined, Account.updateAccessToken(accessToken({ exp: 12, accountid: 'me?>' })));
  expect(signedIn).toMatchObject({ tokenExpiry: 12, accountId: 'me?>' });
  expect(accountReducer(undefined, Account.updateAccessToken('a.%%.c'))).toMatchObject({
    tokenExpiry: 0,
    accountId: '',
  });
});

it('keeps nothing but the reason after a sign-out', () => {
  const left = accountReducer(start([valid('a')]), Account.logout('expired'));
  expect(left).toEqual({ ...accountReducer(undefined, { type: 'none' } as never), logoutStatus: 'expired' });
});
