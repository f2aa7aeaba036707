/*
 * Presses the preview screen's button against a sandbox back end and checks what ends up in the
 * basket. A test prepares the basket through the services, may plant faults for chosen requests,
 * and opens the preview route with the params of its case. After the press it waits for a message
 * or a route before it reads the basket again, because uploading and attaching go on after the
 * press has returned.
 */
import { addProduct, fetchBasketLines } from '@test/basket';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';

import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import type { FileRecord } from '@/modules/files/schemas';
import { BasketService } from '@/modules/orders/basket/service';

const previewRoute = 'Pharmacy/FileSelectorPreviewScreen';
const pdfFile = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf' };
/**
 * Wrapped in act because loading the basket can update mounted components. Some tests call it
 * without using the result, so that the store holds the basket in which the hook looks up a
 * replaced prescription.
 */
const fetchBasket = async () => (await act(BasketService.getBasket)).basket;

let token: string;
beforeEach(async () => {
  // The tests share one store, so what the previous test left is cleared before the new sign-in.
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
});

// A doctor's prescription is not updated in place: a new one is added and the old one removed. The
// basket therefore ends with one custom prescription without items, as the 30 of losartan go with
// the old one, and so does its coupon.
it('replaces a doctor’s prescription with a file, after a failed upload', async () => {
  const { uploadid, coupons } = await sandbox.post<FileRecord>(`/records/${token}/files`, { kind: 'freeSample' });
  const { prescriptionid: id = '' } = await BasketService.addPrescription({ uploadid, token, coupons, source: 'brv' });
  await addProduct('losartan', 30, id);
  await fetchBasket();
  // One press makes a first attempt and one retry, so two failures use it up and the second press
  // succeeds.
  await sandbox.addFault({ path: '/api/prescriptions', method: 'POST', status: 500, times: 2 });
  openRoute(previewRoute, { filesArray: [pdfFile], replace: { id, uploadid } });
  await screen.findByText('scan.pdf');
  await press('Replace Prescription');
  // The app retries the upload, which takes longer than the default timeout of a test.
  await screen.findByText(/there was an error attaching/, undefined, { timeout: 20_000 });
  await press('Replace Prescription');
  await screen.findByText('Prescription successfully replaced');
  await waitForRoute('Pharmacy/Basket');
  expect((await fetchBasket()).prescriptions).toMatchObject([{ source: 'custom', items: [] }]);
  expect(store.getState().Pharmacy.coupons).not.toHaveProperty(id);
});

// A custom prescription is updated in place, so its ID and its item of 30 stay, and only the
// uploadid changes.
it('keeps the items of a prescription whose photo is replaced', async () => {
  const { uploadid } = await UploadFile.prescription(pdfFile);
  const { prescriptionid: id = '' } = await BasketService.addPrescription({ uploadid, source: 'custom' });
  await addProduct('losartan', 30, id);
  await fetchBasket();
  openRoute(previewRoute, { data: pdfFile, extension: 'pdf', replace: { id, uploadid } });
  await press('Replace Prescription');
  await screen.findByText('Prescription successfully replaced');
  const [prescription] = (await fetchBasket()).prescriptions;
  expect(prescription).toMatchObject({ prescriptionid: id, items: [{ quantity: 30 }] });
  expect(prescription?.uploadid).not.toBe(uploadid);
});

it('keeps items in the basket if they could not be moved to the new prescription', async () => {
  await addProduct('losartan', 30);
  await addProduct('metformin', 60);
  const basketItemIDs = (await fetchBasket()).nonprescription.map(({ itemid }) => itemid);
  const previousLines = await fetchBasketLines();
  // Only the first call is rejected, and later ones reach the real method. So the item of 30 stays
  // where it was, while the item of 60 moves.
  jest.spyOn(BasketService, 'addItemToBasket').mockRejectedValueOnce(undefined);
  openRoute(previewRoute, { data: pdfFile, extension: 'pdf', basketItemIDs });
  await press('Add to Basket');
  await screen.findByText(/Some items could not be added/);
  expect((await fetchBasket()).prescriptions[0]?.items).toMatchObject([{ quantity: 60 }]);
  // Sorted on both sides, because the order of the lines may change but not their content.
  expect((await fetchBasketLines()).sort()).toEqual(previousLines.sort());
});

it('adds a file only once if the response to the first attempt was lost', async () => {
  await addProduct('losartan', 30);
  const basketItemIDs = (await fetchBasket()).nonprescription.map(({ itemid }) => itemid);
  openRoute(previewRoute, { data: pdfFile, extension: 'pdf', basketItemIDs });
  // The first press ends in an error although the prescription may already exist. The final check
  // also compares the length of the array, so a second prescription would fail it.
  await sandbox.addFault({ path: '/api/medicine/basket/prescription', method: 'POST', status: 'lost' });
  await sandbox.addFault({ path: '/api/medicine/basket', method: 'GET', status: 400 });
  await press('Add to Basket');
  await screen.findByText('Please try again.');
  await press('Add to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect((await fetchBasket()).prescriptions).toMatchObject([{ items: [{ quantity: 30 }] }]);
});

// With four errors of status 500, the first pass fails for all three files and the second pass for
// the first file, so two are added. Six errors use up both passes. After a 400 the file gets no
// second attempt, so one error already costs one file.
it.each([
  [500, 1, 3, 'Prescriptions added successfully'],
  [500, 4, 2, '1 of 3 prescriptions could not be added'],
  [500, 6, 0, /there was an error attaching/],
  [400, 1, 2, '1 of 3 prescriptions could not be added'],
])(
  'retries failed uploads after an outage: the error %i occurs %i times, %i of 3 files are added',
  async (status, times, addedCount, message) => {
    await sandbox.addFault({ path: '/api/prescriptions', method: 'POST', status, times });
    // Three separate copies, because the hook tells files apart by object identity. The same
    // object three times would count as one remaining file.
    openRoute(previewRoute, { filesArray: [{ ...pdfFile }, { ...pdfFile }, { ...pdfFile }] });
    await press('Add 3 files to basket');
    await screen.findByText(message);
    await waitForRoute(addedCount ? 'Pharmacy/Basket' : previewRoute);
    expect((await fetchBasket()).prescriptions).toHaveLength(addedCount);
  },
);

it('does not retry an upload that the back end has rejected', async () => {
  // Requests made before this test may be in the list too, so only the increase counts: exactly
  // one, without a retry.
  const previousCount = (await sandbox.getRequests('/api/prescriptions')).length;
  await sandbox.addFault({ path: '/api/prescriptions', method: 'POST', status: 400 });
  openRoute(previewRoute, { filesArray: [pdfFile] });
  await press('Add to Basket');
  await screen.findByText(/there was an error attaching/);
  expect(await sandbox.getRequests('/api/prescriptions')).toHaveLength(previousCount + 1);
});
