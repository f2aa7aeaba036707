import { captchaPass, lastCode } from '@test/api';
import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { channelIDCreator } from '@/modules/messaging/channels';
import { getCombinedMessagesBatched } from '@/modules/messaging/service';
import { AccountValidate } from '@/modules/modals/captcha/service';

import { AccountClaim, AccountClaimVerify } from './claims';
import { AccountRemovePatientToken, FetchAccountDetails, updateStoredAccount } from './details';
import { AccountRegister } from './service';
import { Account } from './slice';
import { bindUnverfiedToken, cancelVerifyTokens, getUnverifiedTokens } from './unverified';
import { getValidRecord } from './validRecord';

const details = '/api/patient/account';
const account = () => store.getState().Account;
const unverified = () => Object.values(store.getState().DoctorPatientsList.unverifiedTokens);

it('keeps what the newest question brought, whichever reply comes last', async () => {
  await signIn();
  await control.delete('/calls');
  await control.fault({ path: details, delay: 200, status: 200, body: { firstname: 'Former', tokens: [] } });
  const older = FetchAccountDetails();
  await waitFor(async () => expect(await control.calls(details)).toHaveLength(1));
  await control.fault({
    path: details,
    status: 200,
    body: { firstname: 'New', tokens: [], partnerhmo: { maagap: ['m1'] } },
    times: 2,
  });
  await Promise.all([older, FetchAccountDetails()]);

  expect(account().details.firstname).toBe('New');
  expect(store.getState().HMODirect.memberships).toEqual({ maagap: ['m1'] });
});

it('takes a record’s new credential after a start, also when the first answer was lost', async () => {
  const { accesstoken, records } = await control.newAccount();
  const stored = [records.own, records.daughters, records.merged].map(({ token }) => token);
  store.dispatch(Account.updateAccessToken(accesstoken));
  store.dispatch(
    Account.updateAccountDetails({ tokens: stored.map((token) => ({ token, verified: true, accesstoken: 'former' })) }),
  );
  await control.fault({ path: details, status: 'drop' });
  await expect(FetchAccountDetails({ firstAttempt: true })).rejects.toBeDefined();
  await FetchAccountDetails();
  expect(account().details.validTokenObjectsByToken[records.own.token]?.accesstoken).toBe(records.own.accesstoken);
});

it('takes an account that comes without a name and a list of records for a new one, but no refusal', async () => {
  const { mobilenumber } = await signIn();
  await control.fault({ path: details, status: 200, body: { result: -9 } });
  await expect(FetchAccountDetails()).rejects.toBeDefined();
  expect(account().details.tokens).not.toEqual([]);
  await control.fault({ path: details, status: 200, body: { mobilenumber } });
  await FetchAccountDetails();
  expect(account().details).toMatchObject({ mobilenumber, tokens: [] });
});

it('keeps a change that a slower reply doesn’t know of, and asks anew for what else it told', async () => {
  await signIn();
  await control.fault({ path: details, delay: 200, status: 200, body: { firstname: 'Former', tokens: [] } });
  const older = FetchAccountDetails();
  updateStoredAccount({ firstname: 'New' });
  expect(account().details.firstname).toBe('New');
  await control.fault({ path: details, status: 200, body: { firstname: 'New', email: 'e', tokens: [] } });
  await older;
  expect(account().details).toMatchObject({ firstname: 'New', email: 'e' });
});

it.each([
  ['refuses', 0, true],
  ['agrees', 1, false],
  ['has none', -1, false],
])('when the back end %s, a record that the patient removes stays: %s', async (_, result, stays) => {
  const { token } = (await signIn()).records.own;
  await control.fault({ path: `${details}/token/${token}`, status: 200, body: { result } });
  const removal = AccountRemovePatientToken(token);

  await (stays ? expect(removal).rejects.toEqual({ result }) : removal);
  expect(token in account().details.validTokenObjectsByToken).toBe(stays);
});

it('gives a clinic’s record to whoever knows the patient’s name and birth date', async () => {
  const { token, patient } = (await signIn({ unverified: true })).records.waiting;
  const [year, month, day] = patient.birthdate.split('-');
  const birthdate = `${month}-${day}-${year}`;
  expect(await getUnverifiedTokens()).toMatchObject([{ token, patient: { firstname: patient.firstname } }]);

  await expect(bindUnverfiedToken({ token, lastname: 'Somebody', birthdate })).rejects.toBeDefined();
  expect(unverified()).toMatchObject([{ tokenDetails: { token } }]);
  await control.fault({ path: '/api/patient/account/claimbind', status: 'lost' });
  await bindUnverfiedToken({ token, lastname: patient.lastname, birthdate });
  expect(unverified()).toMatchObject([{ verified: true, lastName: patient.lastname }]);
});

it('refuses all waiting records at once, which shows when they are next fetched', async () => {
  await signIn({ unverified: true });
  await getUnverifiedTokens();
  await cancelVerifyTokens();
  expect(unverified()).toHaveLength(1);
  expect(await getUnverifiedTokens()).toEqual([]);
});

it('registers somebody whose link names another call instead of a record', async () => {
  const mobilenumber = '+639175550177';
  const person = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '', mobilenumber };
  const captchatoken = await captchaPass();
  expect(await AccountRegister({ ...person, captchatoken, agent: 'mobile' }, 'verify')).toMatchObject({ result: 2 });
});

it('takes an empty answer to the captcha for a failure', async () => {
  await control.fault({ path: '/api/patient/account/login/validate', status: 200, body: { token: '' } });
  await expect(AccountValidate('answer')).rejects.toMatchObject({ _message: 'BAD_RESPONSE' });
});

it('counts as unread what a clinic wrote before the patient claimed its record', async () => {
  const { token, patient } = (await signIn()).records.linked;
  await control.post(`/records/${token}/messages`, { text: 'Your results are in.' });
  const { claimverifytoken = '' } = await AccountClaim(token, undefined, await captchaPass());
  await AccountClaimVerify(await lastCode(patient.mobilenumber), claimverifytoken);
  await getCombinedMessagesBatched([{ token, ...getValidRecord(token) }]);
  expect(store.getState().Unread.unreadCount).toMatchObject({ [channelIDCreator.combined(token)]: 1 });
});

it('signs out when the back end has ended the session', async () => {
  const { mobilenumber } = await signIn();
  await control.delete(`/accounts/${mobilenumber}/sessions`);
  await expect(FetchAccountDetails()).rejects.toMatchObject({ status: 403 });
  await waitFor(() => expect(account()).toMatchObject({ accessToken: '', logoutStatus: 'expired' }));
});
