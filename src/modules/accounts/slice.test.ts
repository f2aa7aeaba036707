import { restore } from '@/core/store/restore';

import { Account, accountReducer, actionMap } from './slice';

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
  // What has been erased may come no more.
  const last = accountReducer(next, Account.updateAccountDetails({ bypassTokenCheck: true }));
  expect(last.details.firstname).toBeUndefined();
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
  expect(claimed.codes.claim).toEqual({});
});

it('notes a record that the account is going to hold, until it does', () => {
  const noted = ['a', 'a', 'b', 'held'].reduce(
    (state, token) => accountReducer(state, Account.addTokens(token)),
    start([valid('held')]),
  );
  expect(noted.tokens).toEqual(['a', 'b']);
  expect(accountReducer(noted, Account.tokenClaimed('a', { accesstoken: 'new' })).tokens).toEqual(['b']);
  expect(accountReducer(noted, Account.removeToken('b')).tokens).toEqual(['a']);
});

it('forgets the codes that were asked for and the record of a link, nothing else', () => {
  const request = { verifytoken: 'v' };
  const asked = [
    actionMap.claim('a', request),
    actionMap.login('+639175550001', request),
    actionMap.register('+639175550001', request),
    Account.updateAccountUpdateRequest('ana@mail.test', request),
    Account.addTokenForRegister('a'),
  ].reduce(accountReducer, start([valid('a')]));
  const cleaned = [Account.cleanOtherDetails(), Account.removeTokenForRegister()].reduce(accountReducer, asked);
  expect(cleaned).toEqual(start([valid('a')]));
});

it('keeps no code of one health card for another', () => {
  const ask = (memberid: string, verifytoken?: string) =>
    Account.updateGenericAccountTypeData('HCMClaim', { partnercode: 'p', memberid, verifytoken });
  const { HCMClaim } = [ask('mine', 'v'), ask('my child’s')].reduce(accountReducer, start([]));
  expect(HCMClaim.verifytoken).toBeUndefined();
});

it('keeps for the health assistant what somebody has told of themselves', () => {
  const told = { firstname: 'Ana', lastname: 'Cruz', gender: 0, birthdate: '1990-07-02' };
  const known = accountReducer(undefined, Account.updateSearchBotProfile(told));
  const next = accountReducer(known, Account.updateSearchBotProfile({ firstname: 'Bea' }));
  expect(next.searchBotDetails).toEqual({ ...told, firstname: 'Bea', lastname: undefined });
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
