/*
 * Tests fetching, uploading and caching of files against a sandbox server, through the same
 * functions that the app uses. The sandbox logs requests, can delay or fail them, and can move its
 * clock, while the tests check the results in the store and in the downloaded bytes. Before each
 * test, the store is reset, a new account signs in and the request log is emptied, so counts of
 * requests cover only the test itself.
 */
import { sandbox } from '@test/sandbox';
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

import { startFetchingAllPages } from '../fetchPagedFiles';
import { getAllReceivedFilesBatched, postAnalytics } from '../service';
import { educUploadIDCreator } from './educUploadID';
import { GetFiles } from './GetFiles';
import { getValidFileURL, guessCloudFileType, UIFetchByCloudFileType } from './UIFetchByCloudFileType';
import { UploadFile } from './UploadFile';

/**
 * Contains each byte value from 0 to 255 once, so a step that treated the file as text would
 * change the content and fail the comparison.
 */
const scanContent = Array.from({ length: 256 }, (_, byte) => byte);
/**
 * The space and the upper-case extension are deliberate: the first test expects an upload id
 * without spaces that ends in ".pdf".
 */
const scan = {
  uri: `data:application/pdf;base64,${btoa(String.fromCharCode(...scanContent))}`,
  name: 'my scan.PDF',
  type: 'application/pdf',
};

/**
 * Returns the current state on each call. A kept result is a snapshot, which the tests use to
 * compare before and after.
 */
const getFilesState = () => store.getState().Files;

/**
 * Returns plain numbers, so that `toEqual` can compare them with `scanContent`. A response such as
 * 403 makes axios reject, which the tests on expired and forged URLs rely on.
 */
async function download(url = ''): Promise<number[]> {
  const response = await axios.get(url, { responseType: 'arraybuffer' });
  return [...new Uint8Array(response.data)];
}

let records: Awaited<ReturnType<typeof signIn>>['records'];
// The log is cleared last, because the sign-in itself sends requests.
beforeEach(async () => {
  store.dispatch(ActionCreators.System.SystemReset());
  ({ records } = await signIn());
  await sandbox.delete('/calls');
});

/**
 * Loads the list of received files, and returns a reference to the first one in the form that
 * `UIFetchByCloudFileType` and `getValidFileURL` accept.
 */
async function fetchFirstReceivedFile() {
  await GetFiles.session(null, records.own);
  const { uploadid = '' } = getFilesState().session[records.own.token]?.all?.[0] ?? {};
  return { cloudFileType: 'session', uploadid, token: records.own.token };
}

// The second column tells whether the upload uses the credential of a patient record or runs for
// the account. The third column is the upload config that this kind of file gets.
it.each([
  ['prescription', false, {}],
  ['id', false, { extraFormData: { idtype: 'idback' } }],
  ['attachment', true, { extraFormData: { message: '' } }],
  ['session', true, { channelid: 'call 1' }],
] as const)('stores an uploaded %s file unchanged', async (cloudFileType, usesPatientRecord, config) => {
  const tokenObject = usesPatientRecord ? records.own : undefined;
  const { uploadid } = await UploadFile[cloudFileType](scan, tokenObject, config);
  expect(uploadid).toMatch(/^\w+\.pdf$/);
  const url = await getValidFileURL({ cloudFileType, uploadid, token: tokenObject?.token });
  expect(await download(url)).toEqual(scanContent);
  // Expects exactly one download, and no authorization header on it: the signed URL alone must
  // give access.
  expect(await sandbox.getRequests('/stored/')).toEqual([
    expect.not.objectContaining({ authorization: expect.anything() }),
  ]);
});

it('returns the standard fields for a letter of an insurer', async () => {
  // The endpoint for letters answers with `fileid` and `fileurl`. The comparison shows that
  // `uploadid` repeats the id, and the download shows that `url` works.
  const { uploadid, url, fileid } = await UploadFile.eloa(scan);
  expect([uploadid, await download(url)]).toEqual([fileid, scanContent]);
});

it('updates the chat message of an attachment once it is uploaded, but not if the upload is rejected', async () => {
  const { token } = (await signIn()).records.own;
  const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${token}/request`);
  const channel = channelIDCreator.appointments(requesttoken);
  // Serves both as the chat message and as the upload payload, so that the upload function can
  // find the message again and mark it as sent.
  const pendingMessage = { ...scan, id: 'own1', clientRefId: 'own1', sent: false, _uploading: true };
  updateOrAddMessage(pendingMessage, channel);

  // Without the request token in the form data, the server answers with result 0. The upload then
  // rejects before the message is touched, so the chat still holds the pending version.
  await expect(UploadFile.attachment(pendingMessage, requesttoken)).rejects.toMatchObject({ data: { result: 0 } });
  expect(store.getState().Chat.chatItems[channel]).toEqual([pendingMessage]);

  const { uploadid } = await UploadFile.attachment(pendingMessage, requesttoken, {
    extraFormData: { requesttoken },
  });
  // `toMatchObject` also compares the length of the array, so this shows that the message was
  // updated in place and not added a second time.
  expect(store.getState().Chat.chatItems[channel]).toMatchObject([{ uploadid, sent: true, _uploading: false }]);
});

it('uploads a file for an order of the account, but not for an order of another account', async () => {
  const { orders } = (await _get('/medicine/account/orders')).data as { orders: { orderid: string }[] };
  const orderid = orders[0]?.orderid;
  const { uploadid = '' } = await UploadFile.order(scan, null, { orderid, extraFormData: { clientRefId: 'own1' } });
  // `scan` has no `clientRefId` and was never in the chat. The message is therefore a new one, and
  // its `clientRefId` comes from the upload's response.
  expect(store.getState().Chat.chatItems[channelIDCreator.order('', orderid)]).toMatchObject([{ clientRefId: 'own1' }]);
  expect(await download(getFilesState().cache.order?.account?.[uploadid]?.url)).toEqual(scanContent);

  // Switches to a different account, while `orderid` still refers to an order of the first one.
  await signIn();
  await expect(UploadFile.order(scan, null, { orderid })).rejects.toMatchObject({ status: 404 });
});

it('fetches files of the account, even if a patient record is also given', async () => {
  const { uploadid = '' } = await UploadFile.prescription(scan);
  const { token } = getFilesState().cache.all[uploadid] ?? {};
  const orders = await OrdersService.getOrders();
  const { orderid, prescriptions: [prescription] = [] } = orders.find((order) => order.prescriptions?.length) ?? {};
  // Makes sure that the second case below is meaningful: the prescription carries the token of a
  // patient record, yet an "orderfile" must be fetched without that record's credential.
  expect(prescription?.token).toBe(records.own.token);
  for (const file of [
    { uploadid, token, cloudFileType: guessCloudFileType(token) },
    { ...prescription, orderid, cloudFileType: 'orderfile' },
  ]) {
    await expect(UIFetchByCloudFileType(file)).resolves.toBeDefined();
  }
});

it('reuses a file’s URL until it expires, and then fetches a new one', async () => {
  const file = await fetchFirstReceivedFile();
  const oldURL = await getValidFileURL(file);
  expect(await getValidFileURL(file)).toBe(oldURL);
  // Counts single-file requests only, as the list comes from another path. Two calls for the URL
  // led to one request, so the second was answered from the store.
  expect(await sandbox.getRequests('/api/messages/files/')).toHaveLength(1);

  // 16 minutes are 960,000 ms, which is longer than the signed URL stays valid.
  const { now: serverTime } = await sandbox.moveClock(16 * 60_000);
  // Only the sandbox's clock has moved, not `Date.now()`. The difference goes into the store, so
  // that the app also knows that the stored URL has expired.
  store.dispatch(ActionCreators.Time.updateServerTime({ delta: serverTime - Date.now() }));
  await expect(download(oldURL)).rejects.toMatchObject({ response: { status: 403 } });
  const content = await download(await getValidFileURL(file));
  expect(String.fromCharCode(...content.slice(0, 5))).toBe('%PDF-');
  // Undoes the shift, because the sandbox's clock isn't part of what `beforeEach` resets.
  await sandbox.moveClock(-16 * 60_000);
});

it('can’t fetch a file of another account, neither by its id nor with a forged URL', async () => {
  const { uploadid } = await fetchFirstReceivedFile();
  // From here on the second account is signed in. `uploadid` still belongs to the first.
  const { records: otherRecords } = await signIn();
  for (const cloudFileType of ['session', 'attachment', 'labresults']) {
    // Uses a valid credential of the second account, so the 403 results from the file's owner and
    // not from a missing sign-in.
    const request = UIFetchByCloudFileType({ cloudFileType, uploadid, token: otherRecords.own.token });
    await expect(request).rejects.toMatchObject({ status: 403 });
  }
  const { url } = await UploadFile.prescription(scan);
  // Combines the path of the other account's file with the signature of an own, valid URL. It must
  // fail, because a signature holds only for the path it was made for.
  const forgedURL = `${settings.filesURL}stored/1_${uploadid}?${url.split('?')[1]}`;
  await expect(download(forgedURL)).rejects.toMatchObject({ response: { status: 403 } });
});

it('fetches all files of an educational material, and counts a view of the material', async () => {
  await GetFiles.educ();
  const { uploadid: materialId = '', files: materialFiles = [] } = getFilesState().educ?.account?.all?.[0] ?? {};
  expect(materialFiles).toHaveLength(3);
  for (const { key, mime } of materialFiles) {
    // A material consists of several files, so the id of each file is built from the material's id
    // and the file's key.
    const url = await getValidFileURL({ cloudFileType: 'educ', uploadid: educUploadIDCreator(materialId, key) });
    const { headers } = await axios.head(url ?? '');
    expect(headers['content-type']).toBe(mime);
  }

  // Fetches the record of the material itself. Its `expiry` must equal the `Expires` value in the
  // signed cover URL, since the app judges by `expiry` whether a stored URL can be reused.
  await GetFiles.educ({ uploadid: materialId, infoOnly: true });
  const { coverurl, expiry } = getFilesState().cache.all[materialId] ?? {};
  expect(coverurl).toContain(`?Expires=${expiry}&`);
  await postAnalytics(records.own.token, materialId);
  expect(await sandbox.get('/materials/views')).toMatchObject([{ stage: 'prod', eduMaterialId: materialId }]);
});

it('stores a list of IDs by its type, and each ID by its `uploadid` and its `docid`', async () => {
  await GetFiles.id({ idtype: 'idfront' }, records.own);
  const [{ uploadid = '', docid = '' } = {}] = getFilesState().id[records.own.token]?.idfront ?? [];
  // Expects exactly two keys for the one front picture. Both sides are sorted, because the order
  // of the keys doesn't matter.
  expect(Object.keys(getFilesState().cache.id?.[records.own.token] ?? {}).sort()).toEqual([docid, uploadid].sort());
  // `expiry` is in seconds. With a precision of -2, `closeTo` accepts a difference below 50, so
  // the URL must expire about 840 to 940 seconds from now.
  expect(getFilesState().cache.all[uploadid]).toMatchObject({
    docid,
    expiry: expect.closeTo(Date.now() / 1000 + 890, -2),
  });
});

it.each([
  ['a server error', { status: 500 }],
  ['a lost connection', { status: 'drop', times: 2 }],
  ['an invalid response', { status: 200, body: { result: 1 } }],
] as const)('rejects after %s, and keeps the stored list', async (_, fault) => {
  // Fills the store first, so that there is a list which the failed request could damage.
  await GetFiles.labresults();
  const stateBefore = getFilesState();
  await sandbox.addFault({ path: '/api/messages/labresults', ...fault });
  await expect(GetFiles.labresults()).rejects.toBeDefined();
  await sandbox.delete('/faults');
  // `toBe` compares identity: the failed request must not even replace the state by an equal copy.
  expect(getFilesState()).toBe(stateBefore);
});

// "order" and "eloa" fail because they aren't among the types with signed URLs. "session" is among
// them, so there the upload id ".." has to be refused.
it.each([
  { cloudFileType: 'order', uploadid: 'a.pdf' },
  { cloudFileType: 'session', uploadid: '..' },
  { cloudFileType: 'eloa', uploadid: 'a.pdf' },
])('rejects %j without a request', async (file) => {
  // The rejection may carry no error at all, so it is mapped to a fixed word that can be compared.
  const outcome = await UIFetchByCloudFileType(file).catch(() => 'failed');
  expect([outcome, await sandbox.getRequests('/api/')]).toEqual(['failed', []]);
});

it('stores the files of the other patient records although one record fails', async () => {
  const unknownRecord = { token: 'x', accesstoken: 'x' };
  // The failing record stands between two valid ones, so its failure must stop neither of them.
  // The call resolves with the failed records instead of rejecting.
  const failedRecords = await getAllReceivedFilesBatched([records.own, unknownRecord, records.daughters]);
  expect(failedRecords).toEqual([unknownRecord]);
  const tokens = new Set(Object.values(getFilesState().cache.all).map(({ token }) => token));
  expect(tokens).toEqual(new Set([records.own.token, records.daughters.token]));
});

it('keeps the newer list if the response to an older request arrives later', async () => {
  const path = '/api/messages/session/files';
  // The older request gets an empty list after one second, so it would erase the newer list if the
  // last response won.
  await sandbox.addFault({ path, delay: 1000, status: 200, body: [] });
  const olderRequest = getAllReceivedFilesBatched([records.own]);
  // Waits until the older request has reached the server. Only then is it certain that the fault
  // applies to it and not to the newer request.
  await waitFor(async () => expect(await sandbox.getRequests(path)).toHaveLength(1));
  await getAllReceivedFilesBatched([records.own]);
  const newerFiles = getFilesState().session[records.own.token]?.all;
  await olderRequest;
  // Without this check, the next one would also pass if both lists were empty.
  expect(newerFiles).not.toEqual([]);
  expect(getFilesState().session[records.own.token]?.all).toEqual(newerFiles);
});

it('keeps the stored files when it fetches only new ones', async () => {
  const { own } = records;
  const shareFile = () => sandbox.post(`/records/${own.token}/files`, { kind: 'certificate' });
  const getStoredFiles = () => getFilesState().session[own.token]?.all;
  for (let count = 0; count < 25; count += 1) await shareFile();
  await getAllReceivedFilesBatched([own]);
  startFetchingAllPages();
  await getAllReceivedFilesBatched([own]);
  const filesBefore = getStoredFiles();
  await shareFile();
  // Clears the log, so that the count below covers only the call with `fetchesOnlyNew`.
  await sandbox.delete('/calls');
  await getAllReceivedFilesBatched([own], { fetchesOnlyNew: true });
  expect(await sandbox.getRequests('/api/messages/session/files')).toHaveLength(1);
  expect(filesBefore?.length).toBeGreaterThan(25);
  // The newest file comes first. Without it, the list must equal the earlier one, including the
  // older files that the single request didn't load again.
  expect(getStoredFiles()?.slice(1)).toEqual(filesBefore);
});

it('stores the newer pages if an older page fails, and continues at that page in the next call', async () => {
  const { own } = records;
  const path = '/api/messages/session/files';
  for (let count = 0; count < 40; count += 1) {
    await sandbox.post(`/records/${own.token}/files`, { kind: 'certificate' });
  }
  startFetchingAllPages();
  // Clears the log on each call, so `requestedPages` lists only the pages of that call. The first
  // page has no `offset`, which shows as `null`.
  const fetchFiles = async () => {
    await sandbox.delete('/calls');
    const failedRecords = await getAllReceivedFilesBatched([own]);
    const requests = await sandbox.getRequests(path);
    return {
      requestedPages: requests.map(({ query }) => new URLSearchParams(query).get('offset')),
      hasFailed: failedRecords.length > 0,
      storedFileCount: getFilesState().session[own.token]?.all?.length,
    };
  };
  // Faults are used up in order. This one only delays the first two requests, so pages `null` and
  // "1" succeed, and the status 500 below hits the third request, page "2".
  await sandbox.addFault({ path, delay: 1, times: 2 });
  await sandbox.addFault({ path, status: 500 });
  expect(await fetchFiles()).toEqual({ requestedPages: [null, '1', '2'], hasFailed: true, storedFileCount: 40 });
  // The second call loads the first page again, skips page "1", which is already stored, and
  // continues at page "2". The 40 stored files grow to 51: the 40 from the loop and 11 that the
  // record had before.
  expect(await fetchFiles()).toEqual({ requestedPages: [null, '2'], hasFailed: false, storedFileCount: 51 });
});
