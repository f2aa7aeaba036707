import { restore } from '@/core/store/restore';

import { Account, accountReducer, actionMap } from './slice';

const createValidRecord = (token: string, accesstoken = `key-${token}`) => ({ token, verified: true, accesstoken });
const createState = (tokens: object[]) =>
  accountReducer(undefined, Account.updateAccountDetails({ tokens: tokens as never, firstname: 'Ana' }));

const createAccessToken = (claims: object) => `head.${btoa(JSON.stringify(claims)).replaceAll('=', '')}.signature`;

it('keeps the patient records with bypassTokenCheck, but updates all other details', () => {
  const state = createState([createValidRecord('a')]);
  const updatedState = accountReducer(
    state,
    Account.updateAccountDetails({ firstname: 'Bea', tokens: [], bypassTokenCheck: true }),
  );
  expect(updatedState.details.firstname).toBe('Bea');
  expect(updatedState.details.validTokenObjects).toBe(state.details.validTokenObjects);
  // The back end leaves out details that were deleted.
  const emptiedState = accountReducer(updatedState, Account.updateAccountDetails({ bypassTokenCheck: true }));
  expect(emptiedState.details.firstname).toBeUndefined();
});

it('uses the first valid patient record of each token, also after a restart', () => {
  const firstRecord = createValidRecord('a', 'first');
  const tokens = [{ token: 'a', verified: false }, firstRecord, createValidRecord('a', 'second'), { token: 'b' }];
  const { details } = createState(tokens);
  expect(details.validTokenObjects).toEqual([firstRecord]);

  const restoredState = accountReducer(undefined, restore({ Account: { details: { tokens } } }));
  expect(restoredState.details.validTokenObjectsByToken).toEqual({ a: firstRecord });
});

it('moves a claimed patient record to the end of the list, and removes the data of the claim', () => {
  const initialState = createState([{ token: 'a' }, createValidRecord('b')]);
  const pendingState = accountReducer(initialState, Account.updateClaimData('a', { verifytoken: 'v' }));
  const claimedState = accountReducer(pendingState, Account.tokenClaimed('a', { accesstoken: 'new' }));
  expect(claimedState.details.tokens).toEqual([createValidRecord('b'), createValidRecord('a', 'new')]);
  expect(claimedState.details.validTokenObjects).toHaveLength(2);
  expect(claimedState.codes.claim).toEqual({});
});

it('remembers an added token until the account has the patient record', () => {
  const state = ['a', 'a', 'b', 'existing'].reduce(
    (previousState, token) => accountReducer(previousState, Account.addTokens(token)),
    createState([createValidRecord('existing')]),
  );
  expect(state.tokens).toEqual(['a', 'b']);
  expect(accountReducer(state, Account.tokenClaimed('a', { accesstoken: 'new' })).tokens).toEqual(['b']);
  expect(accountReducer(state, Account.removeToken('b')).tokens).toEqual(['a']);
});

it('removes only the data of requested codes and the token for the registration', () => {
  const codeData = { verifytoken: 'v' };
  const initialState = createState([createValidRecord('a')]);
  const filledState = [
    actionMap.claim('a', codeData),
    actionMap.login('+639175550001', codeData),
    actionMap.register('+639175550001', codeData),
    Account.updateAccountUpdateRequest('ana@mail.test', codeData),
    Account.addTokenForRegister('a'),
  ].reduce(accountReducer, initialState);
  const cleanedState = [Account.cleanOtherDetails(), Account.removeTokenForRegister()].reduce(
    accountReducer,
    filledState,
  );
  expect(cleanedState).toEqual(initialState);
});

it('doesn’t use the code of one health card for another card', () => {
  const updateCard = (memberid: string, verifytoken?: string) =>
    Account.updateGenericAccountTypeData('HCMClaim', { partnercode: 'p', memberid, verifytoken });
  const actions = [updateCard('own card', 'v'), updateCard('child’s card')];
  const { HCMClaim } = actions.reduce(accountReducer, createState([]));
  expect(HCMClaim.verifytoken).toBeUndefined();
});

it('keeps the gender and birth date for the health assistant if new details lack them', () => {
  const profile = { firstname: 'Ana', lastname: 'Cruz', gender: 0, birthdate: '1990-07-02' };
  const state = accountReducer(undefined, Account.updateSearchBotProfile(profile));
  const updatedState = accountReducer(state, Account.updateSearchBotProfile({ firstname: 'Bea' }));
  expect(updatedState.searchBotDetails).toEqual({ ...profile, firstname: 'Bea', lastname: undefined });
});

it('reads the account id and expiry time from the access token, and accepts an invalid token', () => {
  const validToken = createAccessToken({ exp: 12, accountid: 'me?>' });
  const signedInState = accountReducer(undefined, Account.updateAccessToken(validToken));
  expect(signedInState).toMatchObject({ tokenExpiry: 12, accountId: 'me?>' });
  expect(accountReducer(undefined, Account.updateAccessToken('a.%%.c'))).toMatchObject({
    tokenExpiry: 0,
    accountId: '',
  });
});

it('only keeps the reason after a sign-out', () => {
  const signedOutState = accountReducer(createState([createValidRecord('a')]), Account.logout('expired'));
  const initialState = accountReducer(undefined, { type: 'none' } as never);
  expect(signedOutState).toEqual({ ...initialState, logoutStatus: 'expired' });
});
