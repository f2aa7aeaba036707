import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';
import axios from 'axios';

import { settings } from '@/core/config';
import { _get } from '@/core/requests/requests';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { channelIDCreator } from '@/modules/messaging/channels';
import { updateOrAddMessage } from '@/modules/messaging/updateOrAddMessage';
import { OrdersService } from '@/modules/orders/OrdersService';

import { readWhole } from '../readPages';
import { getAllReceivedFilesBatched, postAnalytics } from '../service';
import { educUploadIDCreator } from './educUploadID';
import { GetFiles } from './GetFiles';
import { getValidFileURL, guessFileKind, UIFetchByCloudFileType } from './UIFetchByCloudFileType';
import { UploadFile } from './UploadFile';

const everyByte = Array.from({ length: 256 }, (_, byte) => byte);
const scan = {
  uri: `data:application/pdf;base64,${btoa(String.fromCharCode(...everyByte))}`,
  name: 'my scan.PDF',
  type: 'application/pdf',
};

const files = () => store.getState().Files;
const download = async (address = '') => [
  ...new Uint8Array((await axios.get(address, { responseType: 'arraybuffer' })).data),
];

let records: Awaited<ReturnType<typeof signIn>>['records'];
beforeEach(async () => {
  store.dispatch(ActionCreators.System.SystemReset());
  ({ records } = await signIn());
  await control.delete('/calls');
});

async function firstReceived() {
  await GetFiles.session(null, records.own);
  const { uploadid = '' } = files().session[records.own.token]?.all?.[0] ?? {};
  return { cloudFileType: 'session', uploadid, token: records.own.token };
}

it.each([
  ['prescription', false, {}],
  ['id', false, { extraFormData: { idtype: 'idback' } }],
  ['attachment', true, { extraFormData: { message: '' } }],
  ['session', true, { channelid: 'call 1' }],
] as const)('gives an upload of the kind %s back byte for byte', async (cloudFileType, isOfRecord, config) => {
  const tokenObject = isOfRecord ? records.own : undefined;
  const { uploadid } = await UploadFile[cloudFileType](scan, tokenObject, config);
  expect(uploadid).toMatch(/^\w+\.pdf$/);
  expect(await download(await getValidFileURL({ cloudFileType, uploadid, token: tokenObject?.token }))).toEqual(
    everyByte,
  );
  expect(await control.calls('/stored/')).toEqual([expect.not.objectContaining({ authorization: expect.anything() })]);
});

it('names an insurer’s letter like every other upload', async () => {
  const { uploadid, url, fileid } = await UploadFile.eloa(scan);
  expect([uploadid, await download(url)]).toEqual([fileid, everyByte]);
});

it('puts a sent attachment in the place of its waiting message, and a refused one not', async () => {
  const { token } = (await signIn()).records.own;
  const { requesttoken } = await control.post<{ requesttoken: string }>(`/records/${token}/request`);
  const channel = channelIDCreator.appointments(requesttoken);
  const waiting = { ...scan, id: 'own1', clientRefId: 'own1', sent: false, _uploading: true };
  updateOrAddMessage(waiting, channel);

  await expect(UploadFile.attachment(waiting, requesttoken)).rejects.toMatchObject({ data: { result: 0 } });
  expect(store.getState().Chat.chatItems[channel]).toEqual([waiting]);

  const { uploadid } = await UploadFile.attachment(waiting, requesttoken, {
    extraFormData: { requesttoken },
  });
  expect(store.getState().Chat.chatItems[channel]).toMatchObject([{ uploadid, sent: true, _uploading: false }]);
});

it('sends a file to an order of the account, and to no other', async () => {
  const { orders } = (await _get('/medicine/account/orders')).data as { orders: { orderid: string }[] };
  const orderid = orders[0]?.orderid;
  const { uploadid = '' } = await UploadFile.order(scan, null, { orderid, extraFormData: { clientRefId: 'own1' } });
  expect(store.getState().Chat.chatItems[channelIDCreator.order('', orderid)]).toMatchObject([{ clientRefId: 'own1' }]);
  expect(await download(files().cache.order?.account?.[uploadid]?.url)).toEqual(everyByte);

  await signIn();
  await expect(UploadFile.order(scan, null, { orderid })).rejects.toMatchObject({ status: 404 });
});

it('opens the account’s papers, whatever patient record is named beside them', async () => {
  const { uploadid = '' } = await UploadFile.prescription(scan);
  const { token } = files().cache.all[uploadid] ?? {};
  const orders = await OrdersService.getOrders();
  const { orderid, prescriptions: [prescription] = [] } = orders.find((one) => one.prescriptions?.length) ?? {};
  expect(prescription?.token).toBe(records.own.token);
  for (const file of [
    { uploadid, token, cloudFileType: guessFileKind(token) },
    { ...prescription, orderid, cloudFileType: 'orderfile' },
  ]) {
    await expect(UIFetchByCloudFileType(file)).resolves.toBeDefined();
  }
});

it('keeps an address while it works, and renews it afterwards', async () => {
  const file = await firstReceived();
  const first = await getValidFileURL(file);
  expect(await getValidFileURL(file)).toBe(first);
  expect(await control.calls('/api/messages/files/')).toHaveLength(1);

  const { now } = await control.moveClock(16 * 60_000);
  store.dispatch(ActionCreators.Time.updateServerTime({ delta: now - Date.now() }));
  await expect(download(first)).rejects.toMatchObject({ response: { status: 403 } });
  const content = await download(await getValidFileURL(file));
  expect(String.fromCharCode(...content.slice(0, 5))).toBe('%PDF-');
  await control.moveClock(-16 * 60_000);
});

it('is refused another account’s file, by its id and by a forged address', async () => {
  const { uploadid } = await firstReceived();
  const { records: stranger } = await signIn();
  for (const cloudFileType of ['session', 'attachment', 'labresults']) {
    const theirs = UIFetchByCloudFileType({ cloudFileType, uploadid, token: stranger.own.token });
    await expect(theirs).rejects.toMatchObject({ status: 403 });
  }
  const { url } = await UploadFile.prescription(scan);
  const forged = `${settings.filesURL}stored/1_${uploadid}?${url.split('?')[1]}`;
  await expect(download(forged)).rejects.toMatchObject({ response: { status: 403 } });
});

it('opens the files of a material, whatever their names, and counts its view', async () => {
  await GetFiles.educ();
  const { uploadid: material = '', files: parts = [] } = files().educ?.account?.all?.[0] ?? {};
  expect(parts).toHaveLength(3);
  for (const { key, mime } of parts) {
    const address = await getValidFileURL({ cloudFileType: 'educ', uploadid: educUploadIDCreator(material, key) });
    expect((await axios.head(address ?? '')).headers['content-type']).toBe(mime);
  }

  await GetFiles.educ({ uploadid: material, infoOnly: true });
  const { coverurl, expiry } = files().cache.all[material] ?? {};
  expect(coverurl).toContain(`?Expires=${expiry}&`);
  await postAnalytics(records.own.token, material);
  expect(await control.get('/materials/views')).toMatchObject([{ stage: 'prod', eduMaterialId: material }]);
});

it('keeps IDs under their type, and each under both of its ids', async () => {
  await GetFiles.id({ idtype: 'idfront' }, records.own);
  const [{ uploadid = '', docid = '' } = {}] = files().id[records.own.token]?.idfront ?? [];
  expect(Object.keys(files().cache.id?.[records.own.token] ?? {}).sort()).toEqual([docid, uploadid].sort());
  expect(files().cache.all[uploadid]).toMatchObject({ docid, expiry: expect.closeTo(Date.now() / 1000 + 890, -2) });
});

it.each([
  ['a refusal', { status: 500 }],
  ['a lost connection', { status: 'drop', times: 2 }],
  ['a reply of another form', { status: 200, body: { result: 1 } }],
] as const)('fails with %s, and keeps the stored list', async (_, fault) => {
  await GetFiles.labresults();
  const before = files();
  await control.fault({ path: '/api/messages/labresults', ...fault });
  await expect(GetFiles.labresults()).rejects.toBeDefined();
  await control.delete('/faults');
  expect(files()).toBe(before);
});

it.each([
  { cloudFileType: 'order', uploadid: 'a.pdf' },
  { cloudFileType: 'session', uploadid: '..' },
  { cloudFileType: 'eloa', uploadid: 'a.pdf' },
])('fails without a request for %j', async (file) => {
  const outcome = await UIFetchByCloudFileType(file).catch(() => 'failed');
  expect([outcome, await control.calls('/api/')]).toEqual(['failed', []]);
});

it('stores the lists of a batch although one record fails', async () => {
  const strange = { token: 'x', accesstoken: 'x' };
  expect(await getAllReceivedFilesBatched([records.own, strange, records.daughters])).toEqual([strange]);
  const tokens = new Set(Object.values(files().cache.all).map(({ token }) => token));
  expect(tokens).toEqual(new Set([records.own.token, records.daughters.token]));
});

it('keeps the newer list when an older answer comes after it', async () => {
  const path = '/api/messages/session/files';
  await control.fault({ path, delay: 1000, status: 200, body: [] });
  const late = getAllReceivedFilesBatched([records.own]);
  await waitFor(async () => expect(await control.calls(path)).toHaveLength(1));
  await getAllReceivedFilesBatched([records.own]);
  const newer = files().session[records.own.token]?.all;
  await late;
  expect(newer).not.toEqual([]);
  expect(files().session[records.own.token]?.all).toEqual(newer);
});

it('keeps the older files when it asks only for new ones', async () => {
  const { own } = records;
  const share = () => control.post(`/records/${own.token}/files`, { kind: 'certificate' });
  const listed = () => files().session[own.token]?.all;
  for (let count = 0; count < 25; count += 1) await share();
  await getAllReceivedFilesBatched([own]);
  readWhole();
  await getAllReceivedFilesBatched([own]);
  const before = listed();
  await share();
  await control.delete('/calls');
  await getAllReceivedFilesBatched([own], { keepsOlder: true });
  expect(await control.calls('/api/messages/session/files')).toHaveLength(1);
  expect(before?.length).toBeGreaterThan(25);
  expect(listed()?.slice(1)).toEqual(before);
});

it('shows what is new although an older page fails, and then goes on there', async () => {
  const { own } = records;
  const path = '/api/messages/session/files';
  for (let count = 0; count < 40; count += 1)
    await control.post(`/records/${own.token}/files`, { kind: 'certificate' });
  readWhole();
  const read = async () => {
    await control.delete('/calls');
    const lost = await getAllReceivedFilesBatched([own]);
    const pages = (await control.calls(path)).map(({ query }) => new URLSearchParams(query).get('offset'));
    return [pages, lost.length, files().session[own.token]?.all?.length];
  };
  await control.fault({ path, delay: 1, times: 2 });
  await control.fault({ path, status: 500 });
  expect(await read()).toEqual([[null, '1', '2'], 1, 40]);
  expect(await read()).toEqual([[null, '2'], 0, 51]);
});
