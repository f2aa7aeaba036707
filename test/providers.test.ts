import axios from 'axios';

import { callAPI } from './api';
import { sandbox } from './sandbox';

it.each([
  ['/partners', { result: 1, partners: expect.arrayContaining([expect.objectContaining({ partnercode: 'devudor' })]) }],
  ['/partners/devudor/branches', [{ id: 1 }, { id: 2 }]],
  ['/messages/labresults', [{ sourcelab: 'variro' }, { sourcelab: 'amplify' }]],
  ['/pxmaterials', { pxmaterials: [{ pxmaterialtype: 'files' }, { pxmaterialtype: 'custom' }] }],
  ['/sessions/accountactive', []],
  ['/wallet/account', { data: { loyaltypoints: 250 } }],
])('returns the sample data of a new account for GET %s', async (path, expected) => {
  const { accesstoken } = await sandbox.createAccount();
  expect(await callAPI('get', path, undefined, `Access ${accesstoken}`)).toMatchObject(expected);
});

it('redirects short links to the page of a patient record, with its token, and to the page of a doctor', async () => {
  const { records } = await sandbox.createAccount();
  const { shortLinkURL, productionURL } = globalThis.tessalineSettings ?? {};
  const recordResponse = await axios.get(`${shortLinkURL}${records.linked.linkcode}`);
  const recordURL = new URL(recordResponse.request.responseURL);
  expect(recordURL.searchParams.get('token')).toBe(records.linked.token);

  const doctorResponse = await axios.get(`${shortLinkURL}cmanalo`);
  expect(new URL(doctorResponse.request.responseURL).search).toBe('');
  expect((await axios.head(`${productionURL}doctor/cmanalo`)).status).toBe(200);
});

it('shows the discount IDs of a profile only to its own account', async () => {
  const credential = `Access ${(await sandbox.createAccount()).accesstoken}`;
  const { profileid } = await callAPI('post', '/profile/create', { firstname: 'Ana', tokens: [] }, credential);
  const idSet = { name: 'Ana Cruz', idtype: 'pwd' };
  const { _id } = await callAPI('post', `/profile/${profileid}/idset`, idSet, credential);
  const frontPath = `/profile/${profileid}/idset/${_id}/idfront`;
  await callAPI('put', `${frontPath}/doc1`, {}, credential);
  await callAPI('put', `${frontPath}/doc1/replace/doc2`, {}, credential);

  const fetchIDSets = (accountCredential: string) => callAPI('get', '/profile/idset', undefined, accountCredential);
  const ids = [{ itemtype: 'idfront', docid: 'doc2' }];
  expect(await fetchIDSets(credential)).toEqual({ result: 1, idsets: [{ _id, profileid, ...idSet, ids }] });
  const otherAccount = await sandbox.createAccount();
  expect(await fetchIDSets(`Access ${otherAccount.accesstoken}`)).toEqual({ result: 1, idsets: [] });
});
