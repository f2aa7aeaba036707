import { fetchCaptchaToken, fetchLastCode } from '@test/api';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { channelIDCreator } from '@/modules/messaging/channels';
import { getCombinedMessagesBatched } from '@/modules/messaging/service';
import { AccountValidate } from '@/modules/modals/captcha/service';

import { AccountClaim, AccountClaimVerify } from './claims';
import { AccountRemovePatientToken, FetchAccountDetails, updateStoredAccount } from './details';
import { getPatientRecord } from './patientRecord';
import { AccountRegister } from './service';
import { Account } from './slice';
import { bindUnverfiedToken, cancelVerifyTokens, getUnverifiedTokens } from './unverifiedRecords';

const detailsPath = '/api/patient/account';
const getAccount = () => store.getState().Account;
const getUnverifiedRecords = () => Object.values(store.getState().DoctorPatientsList.unverifiedTokens);

it('keeps the response to the newest request, even if an older one arrives later', async () => {
  await signIn();
  await sandbox.delete('/calls');
  await sandbox.addFault({ path: detailsPath, delay: 200, status: 200, body: { firstname: 'Old', tokens: [] } });
  const olderRequest = FetchAccountDetails();
  await waitFor(async () => expect(await sandbox.getRequests(detailsPath)).toHaveLength(1));
  await sandbox.addFault({
    path: detailsPath,
    status: 200,
    body: { firstname: 'New', tokens: [], partnerhmo: { maagap: ['m1'] } },
    times: 2,
  });
  await Promise.all([olderRequest, FetchAccountDetails()]);

  expect(getAccount().details.firstname).toBe('New');
  expect(store.getState().HMODirect.memberships).toEqual({ maagap: ['m1'] });
});

it('replaces the access tokens of patient records after a start, even if the first response is lost', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const patientTokens = [records.own, records.daughters, records.merged].map(({ token }) => token);
  const storedRecords = patientTokens.map((token) => ({ token, verified: true, accesstoken: 'old' }));
  store.dispatch(Account.updateAccessToken(accesstoken));
  store.dispatch(Account.updateAccountDetails({ tokens: storedRecords }));
  await sandbox.addFault({ path: detailsPath, status: 'drop' });
  await expect(FetchAccountDetails({ firstAttempt: true })).rejects.toBeDefined();
  await FetchAccountDetails();
  const { validTokenObjectsByToken } = getAccount().details;
  expect(validTokenObjectsByToken[records.own.token]?.accesstoken).toBe(records.own.accesstoken);
});

it('accepts a new account without a name and patient records, but not a rejection', async () => {
  const { mobilenumber } = await signIn();
  await sandbox.addFault({ path: detailsPath, status: 200, body: { result: -9 } });
  await expect(FetchAccountDetails()).rejects.toBeDefined();
  expect(getAccount().details.tokens).not.toEqual([]);
  await sandbox.addFault({ path: detailsPath, status: 200, body: { mobilenumber } });
  await FetchAccountDetails();
  expect(getAccount().details).toMatchObject({ mobilenumber, tokens: [] });
});

it('keeps a change that was saved during a request, and repeats that request', async () => {
  await signIn();
  await sandbox.addFault({ path: detailsPath, delay: 200, status: 200, body: { firstname: 'Old', tokens: [] } });
  const staleRequest = FetchAccountDetails();
  updateStoredAccount({ firstname: 'New' });
  expect(getAccount().details.firstname).toBe('New');
  await sandbox.addFault({ path: detailsPath, status: 200, body: { firstname: 'New', email: 'e', tokens: [] } });
  await staleRequest;
  expect(getAccount().details).toMatchObject({ firstname: 'New', email: 'e' });
});

it.each([
  ['rejects that', 0, true],
  ['accepts that', 1, false],
  ['doesn’t have the record', -1, false],
])('removes a patient record: if the back end %s (result %i), the record stays: %s', async (_, result, shouldStay) => {
  const { token } = (await signIn()).records.own;
  await sandbox.addFault({ path: `${detailsPath}/token/${token}`, status: 200, body: { result } });
  const removal = AccountRemovePatientToken(token);

  await (shouldStay ? expect(removal).rejects.toEqual({ result }) : removal);
  expect(token in getAccount().details.validTokenObjectsByToken).toBe(shouldStay);
});

it('only adds an unverified patient record with the correct name and birth date', async () => {
  const { token, patient } = (await signIn({ unverified: true })).records.waiting;
  const [year, month, day] = patient.birthdate.split('-');
  const birthdate = `${month}-${day}-${year}`;
  expect(await getUnverifiedTokens()).toMatchObject([{ token, patient: { firstname: patient.firstname } }]);

  await expect(bindUnverfiedToken({ token, lastname: 'Somebody', birthdate })).rejects.toBeDefined();
  expect(getUnverifiedRecords()).toMatchObject([{ tokenDetails: { token } }]);
  await sandbox.addFault({ path: '/api/patient/account/claimbind', status: 'lost' });
  await bindUnverfiedToken({ token, lastname: patient.lastname, birthdate });
  expect(getUnverifiedRecords()).toMatchObject([{ verified: true, lastName: patient.lastname }]);
});

it('removes all unverified patient records, but keeps them in the store until the next fetch', async () => {
  await signIn({ unverified: true });
  await getUnverifiedTokens();
  await cancelVerifyTokens();
  expect(getUnverifiedRecords()).toHaveLength(1);
  expect(await getUnverifiedTokens()).toEqual([]);
});

it('registers an account even if the token from a link is the name of another endpoint', async () => {
  const mobilenumber = '+639175550177';
  const person = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '', mobilenumber };
  const captchatoken = await fetchCaptchaToken();
  expect(await AccountRegister({ ...person, captchatoken, agent: 'mobile' }, 'verify')).toMatchObject({ result: 2 });
});

it('rejects an empty token for the captcha', async () => {
  await sandbox.addFault({ path: '/api/patient/account/login/validate', status: 200, body: { token: '' } });
  await expect(AccountValidate('answer')).rejects.toMatchObject({ _message: 'BAD_RESPONSE' });
});

it('counts messages as unread if the clinic has sent them before the patient claimed the record', async () => {
  const { token, patient } = (await signIn()).records.linked;
  await sandbox.post(`/records/${token}/messages`, { text: 'Your results are in.' });
  const { claimverifytoken = '' } = await AccountClaim(token, undefined, await fetchCaptchaToken());
  await AccountClaimVerify(await fetchLastCode(patient.mobilenumber), claimverifytoken);
  await getCombinedMessagesBatched([{ token, ...getPatientRecord(token) }]);
  expect(store.getState().Unread.unreadCount).toMatchObject({ [channelIDCreator.combined(token)]: 1 });
});

it('signs out if the session has expired', async () => {
  const { mobilenumber } = await signIn();
  await sandbox.delete(`/accounts/${mobilenumber}/sessions`);
  await expect(FetchAccountDetails()).rejects.toMatchObject({ status: 403 });
  await waitFor(() => expect(getAccount()).toMatchObject({ accessToken: '', logoutStatus: 'expired' }));
});
