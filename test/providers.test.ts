import axios from 'axios';

import { callAPI } from './api';
import { control } from './control';

it.each([
  ['/partners', { result: 1, partners: expect.arrayContaining([expect.objectContaining({ partnercode: 'devudor' })]) }],
  ['/partners/devudor/branches', [{ id: 1 }, { id: 2 }]],
  ['/messages/labresults', [{ sourcelab: 'variro' }, { sourcelab: 'amplify' }]],
  ['/pxmaterials', { pxmaterials: [{ pxmaterialtype: 'files' }, { pxmaterialtype: 'custom' }] }],
  ['/sessions/accountactive', []],
  ['/wallet/account', { data: { loyaltypoints: 250 } }],
])('has samples under %s', async (path, expected) => {
  const { accesstoken } = await control.newAccount();
  expect(await callAPI('get', path, undefined, `Access ${accesstoken}`)).toMatchObject(expected);
});

it('leads the short link of a record to its token, and that of a doctor to the doctor', async () => {
  const { records } = await control.newAccount();
  const { shortLinkURL, productionURL } = globalThis.tessalineSettings ?? {};
  const record = await axios.get(`${shortLinkURL}${records.linked.linkcode}`);
  expect(new URL(record.request.responseURL).searchParams.get('token')).toBe(records.linked.token);

  const doctor = await axios.get(`${shortLinkURL}cmanalo`);
  expect(new URL(doctor.request.responseURL).search).toBe('');
  expect((await axios.head(`${productionURL}doctor/cmanalo`)).status).toBe(200);
});

it('keeps the discount IDs of an account’s people to that account', async () => {
  const access = `Access ${(await control.newAccount()).accesstoken}`;
  const { profileid } = await callAPI('post', '/profile/create', { firstname: 'Ana', tokens: [] }, access);
  const { _id } = await callAPI('post', `/profile/${profileid}/idset`, { name: 'Ana Cruz', idtype: 'pwd' }, access);
  await callAPI('put', `/profile/${profileid}/idset/${_id}/idfront/doc1`, {}, access);
  await callAPI('put', `/profile/${profileid}/idset/${_id}/idfront/doc1/replace/doc2`, {}, access);

  const sets = (credential: string) => callAPI('get', '/profile/idset', undefined, credential);
  const ids = [{ itemtype: 'idfront', docid: 'doc2' }];
  expect(await sets(access)).toEqual({ result: 1, idsets: [{ _id, profileid, name: 'Ana Cruz', idtype: 'pwd', ids }] });
  expect(await sets(`Access ${(await control.newAccount()).accesstoken}`)).toEqual({ result: 1, idsets: [] });
});
