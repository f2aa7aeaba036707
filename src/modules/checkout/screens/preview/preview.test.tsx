import { addProduct, fetchBasketLines } from '@test/basket';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';

import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import type { FileRecord } from '@/modules/files/schemas';
import { BasketService } from '@/modules/orders/basket/service';

const route = 'Pharmacy/FileSelectorPreviewScreen';
const scan = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf' };
const basket = async () => (await act(BasketService.getBasket)).basket;

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
});

it('puts a file in place of a doctor’s prescription, after an upload that failed twice', async () => {
  const { uploadid, coupons } = await control.post<FileRecord>(`/records/${token}/files`, { kind: 'freeSample' });
  const { prescriptionid: id = '' } = await BasketService.addPrescription({ uploadid, token, coupons, source: 'brv' });
  await addProduct('losartan', 30, id);
  await basket();
  await control.fault({ path: '/api/prescriptions', method: 'POST', status: 500, times: 2 });
  openRoute(route, { filesArray: [scan], replace: { id, uploadid } });
  await screen.findByText('scan.pdf');
  await press('Replace Prescription');
  // The app takes longer to give up than a test else waits on a quiet machine.
  await screen.findByText(/there was an error attaching/, undefined, { timeout: 20_000 });
  await press('Replace Prescription');
  await screen.findByText('Prescription successfully replaced');
  await waitForRoute('Pharmacy/Basket');
  expect((await basket()).prescriptions).toMatchObject([{ source: 'custom', items: [] }]);
  expect(store.getState().Pharmacy.coupons).not.toHaveProperty(id);
});

it('keeps what was chosen of a paper whose photo is taken anew', async () => {
  const { uploadid } = await UploadFile.prescription(scan);
  const { prescriptionid: id = '' } = await BasketService.addPrescription({ uploadid, source: 'custom' });
  await addProduct('losartan', 30, id);
  await basket();
  openRoute(route, { data: scan, extension: 'pdf', replace: { id, uploadid } });
  await press('Replace Prescription');
  await screen.findByText('Prescription successfully replaced');
  const [replaced] = (await basket()).prescriptions;
  expect(replaced).toMatchObject({ prescriptionid: id, items: [{ quantity: 30 }] });
  expect(replaced?.uploadid).not.toBe(uploadid);
});

it('loses no item that could not be moved into the new prescription', async () => {
  await addProduct('losartan', 30);
  await addProduct('metformin', 60);
  const basketItemIDs = (await basket()).nonprescription.map(({ itemid }) => itemid);
  const lines = await fetchBasketLines();
  jest.spyOn(BasketService, 'addItemToBasket').mockRejectedValueOnce(undefined);
  openRoute(route, { data: scan, extension: 'pdf', basketItemIDs });
  await press('Add to Basket');
  await screen.findByText(/Some items could not be added/);
  expect((await basket()).prescriptions[0]?.items).toMatchObject([{ quantity: 60 }]);
  expect((await fetchBasketLines()).sort()).toEqual(lines.sort());
});

it('makes one prescription of a file, although nobody could tell that the first try had worked', async () => {
  await addProduct('losartan', 30);
  const basketItemIDs = (await basket()).nonprescription.map(({ itemid }) => itemid);
  openRoute(route, { data: scan, extension: 'pdf', basketItemIDs });
  await control.fault({ path: '/api/medicine/basket/prescription', method: 'POST', status: 'lost' });
  await control.fault({ path: '/api/medicine/basket', method: 'GET', status: 400 });
  await press('Add to Basket');
  await screen.findByText('Please try again.');
  await press('Add to Basket');
  await waitForRoute('Pharmacy/Basket');
  expect((await basket()).prescriptions).toMatchObject([{ items: [{ quantity: 30 }] }]);
});

it.each([
  [500, 1, 3, 'Prescriptions added successfully'],
  [500, 4, 2, '1 of 3 prescriptions could not be added'],
  [500, 6, 0, /there was an error attaching/],
  [400, 1, 2, '1 of 3 prescriptions could not be added'],
])(
  'tries each of three files again after an outage: of %i %i times, %i are added',
  async (status, times, added, text) => {
    await control.fault({ path: '/api/prescriptions', method: 'POST', status, times });
    openRoute(route, { filesArray: [{ ...scan }, { ...scan }, { ...scan }] });
    await press('Add 3 files to basket');
    await screen.findByText(text);
    await waitForRoute(added ? 'Pharmacy/Basket' : route);
    expect((await basket()).prescriptions).toHaveLength(added);
  },
);

it('uploads a photo that the back end refuses only once', async () => {
  const before = (await control.calls('/api/prescriptions')).length;
  await control.fault({ path: '/api/prescriptions', method: 'POST', status: 400 });
  openRoute(route, { filesArray: [scan] });
  await press('Add to Basket');
  await screen.findByText(/there was an error attaching/);
  expect(await control.calls('/api/prescriptions')).toHaveLength(before + 1);
});
