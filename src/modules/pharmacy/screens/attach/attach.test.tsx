import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { TileDimensionsContext } from '@/core/layout/TileDimensionsProvider';
import { store } from '@/core/store/store';
import { BasketService } from '@/modules/orders/basket/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { pickPhotos } from '@/platform/pictures/pickers';

import { PharmacyMediaChooser } from './PharmacyMediaChooser';

jest.mock('@/platform/pictures/pickers');
jest.mock('@/platform/pdf/PdfView');

const basket = async () => (await act(BasketService.getBasket)).basket;

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
});

async function send(kind = 'prescription') {
  await control.moveClock(1000);
  return (await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind })).uploadid;
}

async function chooseNewest(params: object, button: string | RegExp) {
  openRoute('Pharmacy/FileSelector', params);
  await userEvent.click((await screen.findAllByRole('button', { name: 'Select' }))[0] as HTMLElement);
  await press(button);
}

it.each([
  ['with the doctor’s lines', false],
  ['as a whole where its lines can’t be read', true],
])('puts a prescription into the basket %s', async (_, fails) => {
  const uploadid = await send();
  if (fails) await control.fault({ path: '/api/medicine/account/prescriptionbreakdown/', status: 404 });
  await chooseNewest({}, 'Add to Basket');
  await screen.findByText('Prescription added successfully');
  const [added] = (await basket()).prescriptions;
  await waitForRoute('Pharmacy/Basket', { prescriptionID: added?.prescriptionid });
  expect([added?.uploadid, added?.items.length === 0]).toEqual([uploadid, fails]);
});

it('waits for the doctors’ details just after a sign-in, and opens on their files', async () => {
  store.dispatch({ type: 'system/reset' });
  await signIn();
  await control.fault({ path: '/api/details', delay: 1500, times: 2 });
  openRoute('Pharmacy/FileSelector');
  await screen.findByRole('tab', { name: 'Tessaline Files', selected: true });
});

it.each([
  ['Add to Basket', {}],
  ['Replace Prescription', { replace: { id: 'other', uploadid: 'other.jpg' } }],
])('refuses one that the basket has (%s)', async (name, params) => {
  await addProduct('losartan', 2, await addPrescription(token));
  await chooseNewest(params, name);
  await screen.findByText('Prescription already in the basket');
  await waitForRoute('Pharmacy/FileSelector');
});

it('moves waiting items, and loses none whose copy fails', async () => {
  await send();
  await addProduct('losartan', 2);
  await addProduct('metformin', 3);
  const basketItemIDs = [...(await basket()).nonprescription.map(({ itemid }) => itemid), 'gone'];
  await control.fault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 500 });
  await chooseNewest({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText(/^Some items could not be added/);
  expect(await fetchBasketLines()).toEqual([
    expect.stringMatching(/^3 Metformin/),
    expect.stringMatching(/^2 Losartan/),
  ]);
});

it('orders a medicine beside a file that is ordered as a whole', async () => {
  await addPrescription(token);
  await addProduct('losartan', 2);
  const basketItemIDs = (await basket()).nonprescription.map(({ itemid }) => itemid);
  await chooseNewest({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText('Items successfully added to an existing prescription');
  await screen.findByText('Get all items in this file');
  expect((await basket()).prescriptions).toMatchObject([{ partial: false, items: [{ quantity: 2 }] }]);
});

it('leaves no prescription behind that was added for a medicine alone, which didn’t get in', async () => {
  await send();
  await addProduct('losartan', 2);
  const basketItemIDs = (await basket()).nonprescription.map(({ itemid }) => itemid);
  await control.fault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 400 });
  await chooseNewest({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText(/^Some items could not be added/);
  expect(await basket()).toMatchObject({ prescriptions: [], nonprescription: [{ quantity: 2 }] });
});

it('brings its own lines when it replaces another, and asks first if it has other coupons', async () => {
  const id = await addPrescription(token);
  await addProduct('cetirizine', 9, id);
  await BasketService.updatePrescription(id, { remarks: 'For my mother' });
  const replace = { id, uploadid: (await basket()).prescriptions[0]?.uploadid };
  const uploadid = await send('freeSample');
  await chooseNewest({ replace }, /^(Add|Order|Claim|Redeem|Use)/);
  await press('Yes, Proceed');
  await waitForRoute('Pharmacy/Basket');
  const { prescriptions } = await basket();
  expect(prescriptions.map((one) => [one.uploadid, one.remarks ?? ''])).toEqual([[uploadid, '']]);
  expect(await fetchBasketLines()).toEqual(['30 Losartan', '30 Amlodipine', '60 Metformin Tablet 500 mg']);
  await screen.findByRole('checkbox', { name: 'Free Losartan sample', checked: true });
});

const photo = (size: number) => ({ uri: 'data:image/jpeg;base64,/9j/4A==', name: 'a.JPG', type: 'image/jpeg', size });
const [fits, tooBig] = [photo(10_000_000), photo(10_000_001)];
const tiles = { tileCount: 2, tileWidth: 150, maxColumns: 2, columnTileWidth: 150 };

const openChooser = () =>
  openComponent(() => (
    <TileDimensionsContext value={tiles}>
      <PharmacyMediaChooser purpose={{}} />
    </TileDimensionsContext>
  ));

it.each([
  [[fits], 'Some files have been removed for being unreadable'],
  [[], 'Sorry, we’re unable to load the file. Please try again.'],
])('tells of photos that can’t be read (%#)', async (photos, message) => {
  jest.mocked(pickPhotos).mockImplementationOnce(async (_, onUnreadable) => {
    onUnreadable(new Error('No picture'));
    return photos;
  });
  openChooser();
  await press('Photos');
  await screen.findByText(message);
  await waitForRoute(photos.length ? 'Pharmacy/FileSelectorPreviewScreen' : 'Start');
});

it.each([
  [[fits, tooBig, fits], 'Pharmacy/FileSelectorPreviewScreen', { filesArray: [fits, fits] }],
  [[tooBig, fits], 'Pharmacy/FileSelectorPreviewScreen', { data: fits, extension: 'jpg' }],
  [[tooBig, tooBig], 'Modal__FileSizeExceeded', {}],
])('hands on only photos within the limit (%#)', async (photos, route, params) => {
  jest.mocked(pickPhotos).mockResolvedValueOnce(photos);
  openChooser();
  await press('Photos');
  await waitForRoute(route, params);
});
