/*
 * Checks the account endpoints against the sandbox: sign-in, registration, sessions and the
 * claiming of patient records. Tests create their accounts through `sandbox`, call the API through
 * the small helpers below, and read the one-time codes that a person would get by text message.
 * `callAPI` doesn't throw on a failed request but returns its HTTP status, so `{ status: 403 }` is
 * a refused request, while `{ result: … }` is the body of an accepted one. Steps within a test
 * build on each other, since tokens and codes are used up along the way.
 */
import axios from 'axios';

import { callAPI, fetchCaptchaToken, fetchLastCode } from './api';
import { sandbox } from './sandbox';

/**
 * In milliseconds, the unit in which the sandbox's clock is moved.
 */
const minute = 60_000;

/** The values of `result` in the responses to a sign-in and to its one-time code. */
const results = { succeeded: 1, failed: 0, codeSentRecently: -1, codeExpired: -1, numberNotVerified: 2 };

const postToAccount = (path: string, body: object, credential?: string) =>
  callAPI('post', `/patient/account${path}`, body, credential);
/**
 * Fetches a new captcha token for each call, because a token is valid for one request.
 */
const postWithCaptcha = async (path: string, body: object) =>
  postToAccount(path, { ...body, captchatoken: await fetchCaptchaToken() });
/**
 * Without a credential, the request goes out with no Authorization header.
 */
const fetchAccount = (credential?: string) => callAPI('get', '/patient/account', undefined, credential);

it('signs in with a solved captcha and the code from the text message', async () => {
  // The path is appended without a slash, so the setting has to end with one.
  const captchaURL = `${globalThis.tessalineSettings?.captchaURL}answers?sitekey=sandbox`;
  const { data: captcha } = await axios.post(captchaURL);
  // The token from the captcha page isn't sent with the sign-in itself. It is exchanged here for a
  // second token, which `/login` takes.
  const { token: captchatoken } = await postToAccount('/login/validate', { captchatoken: captcha.token });
  const { result, verifytoken } = await postToAccount('/login', { mobilenumber: '+639175550150', captchatoken });
  // Neither the account nor the code is created in this test: the sandbox must already know this
  // number and accept this fixed code for it.
  const { accesstoken } = await postToAccount('/login/verify', { verifytoken, code: '123456' });

  expect(captcha.kind).toBe('token');
  expect(result).toBe(results.succeeded);
  expect(await fetchAccount(`Access ${accesstoken}`)).toMatchObject({ mobilenumber: '+639175550150' });
});

it('accepts a captcha token only once, and none that the captcha page did not create', async () => {
  // The app exchanges the `answer` to a captcha for a `pass`, and sends the pass with the sign-in.
  const { answer, pass } = await sandbox.post<{ answer: string; pass: string }>('/captcha');
  const validateCaptcha = (captchatoken: string) => postToAccount('/login/validate', { captchatoken });
  expect(await validateCaptcha(answer)).toEqual({ token: expect.any(String) });
  // The first exchange used up the answer, so the same value is now refused just like an invented
  // one.
  expect(await validateCaptcha(answer)).toEqual({ status: 403 });
  expect(await validateCaptcha('made up')).toEqual({ status: 403 });

  const signIn = () => postToAccount('/login', { mobilenumber: '+639170000000', captchatoken: pass });
  // Even a failed sign-in uses up the pass, which is why the identical second call gets another
  // response.
  expect(await signIn()).toEqual({ result: results.failed });
  // This `status` is a field of the response's body, not an HTTP status, as the negative number
  // shows.
  const captchaRequired = { status: -9 };
  expect(await signIn()).toEqual(captchaRequired);
});

it('sends another sign-in code only after a minute, and the new code replaces the previous one', async () => {
  const { mobilenumber } = await sandbox.createAccount();
  const { verifytoken } = await postWithCaptcha('/login', { mobilenumber });
  const code = await fetchLastCode(mobilenumber);
  // No time has passed since the sign-in sent its code, so the resend is refused. The first code
  // stays valid, as the next line shows.
  expect(await postWithCaptcha('/login/resend', { mobilenumber })).toEqual({ result: results.codeSentRecently });
  expect(await postToAccount('/login/verify', { verifytoken, code })).toMatchObject({ result: results.succeeded });

  const secondLogin = await postWithCaptcha('/login', { mobilenumber });
  // Moves the sandbox's clock instead of waiting, just far enough for a resend to be allowed.
  await sandbox.moveClock(minute);
  const resendResponse = await postWithCaptcha('/login/resend', { mobilenumber });
  expect(resendResponse).toEqual({ result: results.succeeded, verifytoken: expect.any(String) });
  const resentCode = await fetchLastCode(mobilenumber);
  // `secondLogin` still carries the `verifytoken` from before the resend. The new code fails with
  // it, so a client has to go on with the token from the resend's response.
  expect(await postToAccount('/login/verify', { ...secondLogin, code: resentCode })).toEqual({
    result: results.failed,
  });
});

it('lets a code expire after ten minutes or five wrong attempts', async () => {
  const { mobilenumber } = await sandbox.createAccount();
  const verifyCode = (verifytoken: string, code: string) => postToAccount('/login/verify', { verifytoken, code });
  const expiredLogin = await postWithCaptcha('/login', { mobilenumber });
  // One minute past the limit of ten. The code sent below is the right one, so only its age can
  // make it fail.
  await sandbox.moveClock(11 * minute);
  expect(await verifyCode(expiredLogin.verifytoken, await fetchLastCode(mobilenumber))).toEqual({
    result: results.codeExpired,
  });

  // A new sign-in gives a new token and code, so the expired ones don't affect the count of
  // attempts.
  const { verifytoken } = await postWithCaptcha('/login', { mobilenumber });
  // Each of the five wrong codes is still answered with `failed`. The limit shows at the sixth
  // attempt, which is refused although its code is right.
  for (let attempt = 0; attempt < 5; attempt++) {
    expect(await verifyCode(verifytoken, 'wrong')).toEqual({ result: results.failed });
  }
  expect(await verifyCode(verifytoken, await fetchLastCode(mobilenumber))).toEqual({ result: results.codeExpired });
});

it('registers a mobile number, which must be verified before the first sign-in', async () => {
  // The number must not be registered in the sandbox beforehand, or the first registration would
  // get the -1 expected at the end.
  const mobilenumber = '+639175550199';
  const person = { mobilenumber, firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '' };
  const { result, mobileverifytoken: verifytoken } = await postWithCaptcha('/register/', person);
  // The same number as `numberNotVerified`, but with another meaning, because it answers a
  // registration and not a sign-in.
  const registeredWithoutRecord = 2;
  expect(result).toBe(registeredWithoutRecord);
  // The sign-in returns the token of the registration, so an interrupted verification can be
  // continued from there.
  expect(await postWithCaptcha('/login', { mobilenumber })).toEqual({ result: results.numberNotVerified, verifytoken });

  const code = await fetchLastCode(mobilenumber);
  // A registration's code doesn't work for signing in. The failed attempt doesn't use it up
  // either, since the next line succeeds with it.
  expect(await postToAccount('/login/verify', { verifytoken, code })).toEqual({ result: results.failed });
  expect(await postToAccount('/register/verify', { verifytoken, code })).toMatchObject({ result: 1 });
  const contactTaken = { result: -1 };
  expect(await postWithCaptcha('/register/', person)).toEqual(contactTaken);
});

it('returns an account’s details only for its own access token, and only until its sessions end', async () => {
  const { mobilenumber, accesstoken, accountid } = await sandbox.createAccount();
  // The part between the token's dots is Base64-encoded JSON, which names the account. The
  // fallback '' is there for the type checker, as an index may yield undefined.
  expect(accountid).toBe(JSON.parse(atob(accesstoken.split('.')[1] ?? '')).accountid);
  expect(await fetchAccount()).toEqual({ status: 401 });
  // The token is right but the scheme is not: `Access` is for accounts and `Token` for patient
  // records.
  expect(await fetchAccount(`Token ${accesstoken}`)).toEqual({ status: 403 });
  expect(await fetchAccount(`Access ${accesstoken}`)).toMatchObject({ mobilenumber });

  // Ends the sessions on the server. The token itself is unchanged, so the refusal below can't
  // come from its content.
  await sandbox.delete(`/accounts/${mobilenumber}/sessions`);
  expect(await fetchAccount(`Access ${accesstoken}`)).toEqual({ status: 403 });
});

it('claims a patient record by its invite code, with a code sent to the contact that the clinic has saved', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const credential = `Access ${accesstoken}`;
  const [invitedRecord] = records.invited;
  const { token } = await postToAccount('/invitecode', { code: invitedRecord?.invitecode }, credential);
  // The checks and the request share this one captcha token, so a check must not use it up.
  const claim = { patienttoken: token, captchatoken: await fetchCaptchaToken() };
  const notSignedIn = { result: -5 };
  expect(await postToAccount('/claim/check', claim)).toEqual(notSignedIn);
  expect(await postToAccount('/claim/check', claim, credential)).toEqual({ result: 1 });

  const clinicsNumber = invitedRecord?.patient.mobilenumber ?? '';
  // Takes the unpredictable token out, so that the rest can be compared exactly, including the
  // last four digits of the clinic's number.
  const { claimverifytoken, ...claimResponse } = await postToAccount('/claim/request', claim, credential);
  expect(claimResponse).toEqual({ result: 1, partialnum: clinicsNumber.slice(-4) });

  const verification = { verifytoken: claimverifytoken, code: await fetchLastCode(clinicsNumber) };
  // The refused attempts come before the right one, because a successful claim would change what
  // they are meant to show.
  const wrongCode = { ...verification, code: '' };
  const otherAccount = await sandbox.createAccount();
  expect(await postToAccount('/claim/verify', verification)).toEqual({ status: 401 });
  expect(await postToAccount('/claim/verify', wrongCode, `Access ${otherAccount.accesstoken}`)).toEqual({ result: 0 });
  expect(await postToAccount('/claim/verify', verification, credential)).toEqual({
    result: 1,
    token,
    accesstoken: invitedRecord?.accesstoken,
  });

  const { tokens } = await fetchAccount(credential);
  // The claimed record is now listed in the account with its own access token.
  expect(tokens).toContainEqual({ token, verified: true, accesstoken: invitedRecord?.accesstoken });
  expect(await callAPI('post', '/details', {}, `Token ${invitedRecord?.accesstoken}`)).toMatchObject({ result: 1 });
  // Medical details need the record's token. The account's credential is refused even though the
  // record belongs to it.
  expect(await callAPI('post', '/details', {}, credential)).toEqual({ status: 403 });
});

it('lets a patient claim a record with the account’s mobile number by last name and birth date', async () => {
  const { accesstoken, records } = await sandbox.createAccount({ unverified: true });
  const credential = `Access ${accesstoken}`;
  const fetchUnverified = () => callAPI('get', '/patient/account/unverifiedtokens', undefined, credential);
  // `records.waiting` is the record that the option `unverified` asks for.
  const { token, patient } = records.waiting;
  expect((await fetchUnverified()).tokens).toMatchObject([{ token, patient: { firstname: patient.firstname } }]);

  const [year, month, day] = patient.birthdate.split('-');
  // Turns a birth date such as 1990-07-02 into 07-02-1990, the order this endpoint takes. The
  // capitals show that the last name is compared regardless of case.
  const details = { token, lastname: patient.lastname.toUpperCase(), birthdate: `${month}-${day}-${year}` };
  // A wrong birth date must leave the record claimable, as the next line claims it with the same
  // token.
  expect(await postToAccount('/claimbind', { ...details, birthdate: '01-01-2000' }, credential)).toEqual({ result: 0 });
  expect(await postToAccount('/claimbind', details, credential)).toEqual({ result: 1 });
  expect(await fetchUnverified()).toEqual({ result: 1, tokens: [] });
});
