import axios from 'axios';

import { callAPI, captchaPass, lastCode } from './api';
import { control } from './control';

const minute = 60_000;
const post = (path: string, body: object, credential?: string) =>
  callAPI('post', `/patient/account${path}`, body, credential);
const guarded = async (path: string, body: object) => post(path, { ...body, captchatoken: await captchaPass() });

it('signs in through the challenge page, a pass and a code', async () => {
  const challenge = `${globalThis.tessalineSettings?.captchaURL}answers?sitekey=sandbox`;
  const { data: answer } = await axios.post(challenge);
  const { token } = await post('/login/validate', { captchatoken: answer.token });
  const { result, verifytoken } = await post('/login', { mobilenumber: '+639175550150', captchatoken: token });
  const { accesstoken } = await post('/login/verify', { verifytoken, code: '123456' });

  expect(answer.kind).toBe('token');
  expect(result).toBe(1);
  expect(await callAPI('get', '/patient/account', undefined, `Access ${accesstoken}`)).toMatchObject({
    mobilenumber: '+639175550150',
  });
});

it('takes no captcha answer twice, and none that its page did not give', async () => {
  const { answer, pass } = await control.post<{ answer: string; pass: string }>('/captcha');
  const validate = (captchatoken: string) => post('/login/validate', { captchatoken });
  expect(await validate(answer)).toEqual({ token: expect.any(String) });
  expect(await validate(answer)).toEqual({ status: 403 });
  expect(await validate('made up')).toEqual({ status: 403 });

  const signIn = () => post('/login', { mobilenumber: '+639170000000', captchatoken: pass });
  expect(await signIn()).toEqual({ result: 0 });
  expect(await signIn()).toEqual({ status: -9 });
});

it('refuses an early resend and keeps the code that was sent', async () => {
  const { mobilenumber } = await control.newAccount();
  const { verifytoken } = await guarded('/login', { mobilenumber });
  const code = await lastCode(mobilenumber);
  expect(await guarded('/login/resend', { mobilenumber })).toEqual({ result: -1 });
  expect(await post('/login/verify', { verifytoken, code })).toMatchObject({ result: 1 });

  const again = await guarded('/login', { mobilenumber });
  await control.moveClock(minute);
  const resent = await guarded('/login/resend', { mobilenumber });
  expect(resent).toEqual({ result: 1, verifytoken: expect.any(String) });
  expect(await post('/login/verify', { ...again, code: await lastCode(mobilenumber) })).toEqual({ result: 0 });
});

it('lets a code end after ten minutes or five mistakes', async () => {
  const { mobilenumber } = await control.newAccount();
  const verify = (verifytoken: string, code: string) => post('/login/verify', { verifytoken, code });
  const late = await guarded('/login', { mobilenumber });
  await control.moveClock(11 * minute);
  expect(await verify(late.verifytoken, await lastCode(mobilenumber))).toEqual({ result: -1 });

  const { verifytoken } = await guarded('/login', { mobilenumber });
  for (let mistake = 0; mistake < 5; mistake++) expect(await verify(verifytoken, 'wrong')).toEqual({ result: 0 });
  expect(await verify(verifytoken, await lastCode(mobilenumber))).toEqual({ result: -1 });
});

it('registers a number; until it is proved, signing in asks for that first', async () => {
  const mobilenumber = '+639175550199';
  const person = { mobilenumber, firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '' };
  const { result, mobileverifytoken } = await guarded('/register/', person);
  expect(result).toBe(2);
  expect(await guarded('/login', { mobilenumber })).toEqual({ result: 2, verifytoken: mobileverifytoken });

  const code = await lastCode(mobilenumber);
  expect(await post('/login/verify', { verifytoken: mobileverifytoken, code })).toEqual({ result: 0 });
  expect(await post('/register/verify', { verifytoken: mobileverifytoken, code })).toMatchObject({ result: 1 });
  expect(await guarded('/register/', person)).toEqual({ result: -1 });
});

it('shows an account only to its own session, until that ends', async () => {
  const { mobilenumber, accesstoken, accountid } = await control.newAccount();
  const details = (credential?: string) => callAPI('get', '/patient/account', undefined, credential);
  expect(accountid).toBe(JSON.parse(atob(accesstoken.split('.')[1] ?? '')).accountid);
  expect(await details()).toEqual({ status: 401 });
  expect(await details(`Token ${accesstoken}`)).toEqual({ status: 403 });
  expect(await details(`Access ${accesstoken}`)).toMatchObject({ mobilenumber });

  await control.delete(`/accounts/${mobilenumber}/sessions`);
  expect(await details(`Access ${accesstoken}`)).toEqual({ status: 403 });
});

it('claims a record by its invitation, with a code to the contact that the clinic noted', async () => {
  const { accesstoken, records } = await control.newAccount();
  const access = `Access ${accesstoken}`;
  const [invited] = records.invited;
  const { token } = await post('/invitecode', { code: invited?.invitecode }, access);
  const claim = { patienttoken: token, captchatoken: await captchaPass() };
  expect(await post('/claim/check', claim)).toEqual({ result: -5 });
  expect(await post('/claim/check', claim, access)).toEqual({ result: 1 });

  const number = invited?.patient.mobilenumber ?? '';
  const { claimverifytoken, ...sent } = await post('/claim/request', claim, access);
  expect(sent).toEqual({ result: 1, partialnum: number.slice(-4) });
  const proof = { verifytoken: claimverifytoken, code: await lastCode(number) };
  const someoneElse = await control.newAccount();
  expect(await post('/claim/verify', proof)).toEqual({ status: 401 });
  expect(await post('/claim/verify', { ...proof, code: '' }, `Access ${someoneElse.accesstoken}`)).toEqual({
    result: 0,
  });
  expect(await post('/claim/verify', proof, access)).toEqual({ result: 1, token, accesstoken: invited?.accesstoken });

  const { tokens } = await callAPI('get', '/patient/account', undefined, access);
  expect(tokens).toContainEqual({ token, verified: true, accesstoken: invited?.accesstoken });
  expect(await callAPI('post', '/details', {}, `Token ${invited?.accesstoken}`)).toMatchObject({ result: 1 });
  expect(await callAPI('post', '/details', {}, access)).toEqual({ status: 403 });
});

it('adds a record that a clinic made for the number once name and birth date fit', async () => {
  const { accesstoken, records } = await control.newAccount({ unverified: true });
  const access = `Access ${accesstoken}`;
  const list = () => callAPI('get', '/patient/account/unverifiedtokens', undefined, access);
  const { token, patient } = records.waiting;
  expect((await list()).tokens).toMatchObject([{ token, patient: { firstname: patient.firstname } }]);

  const [year, month, day] = patient.birthdate.split('-');
  const given = { token, lastname: patient.lastname.toUpperCase(), birthdate: `${month}-${day}-${year}` };
  expect(await post('/claimbind', { ...given, birthdate: '01-01-2000' }, access)).toEqual({ result: 0 });
  expect(await post('/claimbind', given, access)).toEqual({ result: 1 });
  expect(await list()).toEqual({ result: 1, tokens: [] });
});
