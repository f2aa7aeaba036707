/*
 * Tests how prescriptions reach the basket, from the choice of a file to the resulting basket
 * content. The first group opens the real selector route against a sandbox server, with faults
 * added to provoke failures, and then reads the basket back from the service. The second group
 * renders only the media chooser with mocked pickers and checks messages and navigation. Each test
 * starts from a reset store and a new sign-in.
 */
import { addPrescription, addProduct, fetchBasketLines } from '@test/basket';
import { waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { TileDimensionsContext } from '@/core/layout/TileDimensionsProvider';
import { store } from '@/core/store/store';
import { BasketService } from '@/modules/orders/basket/service';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { pickPhotos } from '@/platform/pictures/pickers';

import { PharmacyMediaChooser } from './PharmacyMediaChooser';

// The device pickers can't run in a test, so they are mocked, and each photo test supplies its own
// result. Jest hoists these calls above the imports.
jest.mock('@/platform/pictures/pickers');
jest.mock('@/platform/pdf/PdfView');

const fetchBasket = async () => (await act(BasketService.getBasket)).basket;

let token: string;
beforeEach(async () => {
  store.dispatch({ type: 'system/reset' });
  ({ token } = (await signIn()).records.own);
  // Loads the details behind the account's tokens, so most tests start with the doctors already
  // known. The test about signing in resets the store again to get the state before this step.
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
});

/** Sends a file from the doctor to the patient. The file is newer than all others. */
async function sendFile(kind = 'prescription') {
  // Without the step in time, the new file could share its timestamp with another one, and
  // `attachNewestFile` relies on the newest file being the first.
  await sandbox.moveClock(1000);
  return (await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind })).uploadid;
}

async function attachNewestFile(params: object, viewerButton: string | RegExp) {
  openRoute('Pharmacy/FileSelector', params);
  // Every card has a button "Select", so the first match is the top file of the list.
  await userEvent.click((await screen.findAllByRole('button', { name: 'Select' }))[0] as HTMLElement);
  await press(viewerButton);
}

it.each([
  ['with the prescribed items', false],
  ['without items if they fail to load', true],
])('adds a prescription to the basket %s', async (_, isBreakdownMissing) => {
  const uploadid = await sendFile();
  // With this fault the server can't list the prescribed items, but the prescription itself must
  // still be added.
  if (isBreakdownMissing) await sandbox.addFault({ path: '/api/medicine/account/prescriptionbreakdown/', status: 404 });
  await attachNewestFile({}, 'Add to Basket');
  await screen.findByText('Prescription added successfully');
  const [addedPrescription] = (await fetchBasket()).prescriptions;
  await waitForRoute('Pharmacy/Basket', { prescriptionID: addedPrescription?.prescriptionid });
  expect(addedPrescription?.uploadid).toBe(uploadid);
  // The items must be empty exactly when the breakdown is missing, so one line covers both rows.
  expect(addedPrescription?.items.length === 0).toBe(isBreakdownMissing);
});

it('waits for the doctors’ details right after signing in, and then shows the files from doctors', async () => {
  store.dispatch({ type: 'system/reset' });
  await signIn();
  // The delay keeps the doctors' details pending while the screen opens. If the selector decided
  // too early, it would open the upload tab.
  await sandbox.addFault({ path: '/api/details', delay: 1500, times: 2 });
  openRoute('Pharmacy/FileSelector');
  await screen.findByRole('tab', { name: 'Tessaline Files', selected: true });
});

// The second row replaces a prescription other than the one in the basket, so the card stays
// selectable and the duplicate is noticed only after the confirmation in the viewer.
it.each([
  ['Add to Basket', {}],
  ['Replace Prescription', { replace: { id: 'other', uploadid: 'other.jpg' } }],
])('rejects a prescription that is already in the basket (%s)', async (viewerButton, params) => {
  await addProduct('losartan', 2, await addPrescription(token));
  await attachNewestFile(params, viewerButton);
  await screen.findByText('Prescription already in the basket');
  await waitForRoute('Pharmacy/FileSelector');
});

it('moves items to the attached prescription, and keeps those that fail to move', async () => {
  await sendFile();
  await addProduct('losartan', 2);
  await addProduct('metformin', 3);
  // "gone" matches no basket item, so the list mixes an unknown ID with real items that run into
  // the server error.
  const basketItemIDs = [...(await fetchBasket()).nonprescription.map(({ itemid }) => itemid), 'gone'];
  await sandbox.addFault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 500 });
  await attachNewestFile({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText(/^Some items could not be added/);
  // Both products must still be there with their full quantities, so a failed move may neither
  // lose nor double an item.
  expect(await fetchBasketLines()).toEqual([
    expect.stringMatching(/^3 Metformin/),
    expect.stringMatching(/^2 Losartan/),
  ]);
});

it('adds an item to a prescription that is ordered as a whole file', async () => {
  await addPrescription(token);
  await addProduct('losartan', 2);
  const basketItemIDs = (await fetchBasket()).nonprescription.map(({ itemid }) => itemid);
  await attachNewestFile({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText('Items successfully added to an existing prescription');
  await screen.findByText('Get all items in this file');
  // `partial: false` shows that the prescription is still ordered as a whole file after the item
  // has joined it with its quantity of 2.
  expect((await fetchBasket()).prescriptions).toMatchObject([{ partial: false, items: [{ quantity: 2 }] }]);
});

// The prescription is created before the item is moved. If that single move fails, an empty
// prescription would stay behind, so the basket must end up as it was before.
it('removes the new prescription again if its only item fails to move', async () => {
  await sendFile();
  await addProduct('losartan', 2);
  const basketItemIDs = (await fetchBasket()).nonprescription.map(({ itemid }) => itemid);
  await sandbox.addFault({ path: '/api/medicine/basket/prescription/', method: 'POST', status: 400 });
  await attachNewestFile({ basketItemIDs }, 'Attach This Prescription');
  await screen.findByText(/^Some items could not be added/);
  expect(await fetchBasket()).toMatchObject({ prescriptions: [], nonprescription: [{ quantity: 2 }] });
});

// The old prescription gets an extra item and a remark so that leftovers would be noticed. After
// the replacement, the cetirizine and the remark must be gone, and only the items of the new file
// remain.
it('replaces a prescription and its items, and asks first if the coupons differ', async () => {
  const id = await addPrescription(token);
  await addProduct('cetirizine', 9, id);
  await BasketService.updatePrescription(id, { remarks: 'For my mother' });
  const replace = { id, uploadid: (await fetchBasket()).prescriptions[0]?.uploadid };
  const uploadid = await sendFile('freeSample');
  // The button text varies with the coupon, so the pattern accepts several verbs.
  await attachNewestFile({ replace }, /^(Add|Order|Claim|Redeem|Use)/);
  await press('Yes, Proceed');
  await waitForRoute('Pharmacy/Basket');
  const { prescriptions } = await fetchBasket();
  expect(prescriptions.map((prescription) => [prescription.uploadid, prescription.remarks ?? ''])).toEqual([
    [uploadid, ''],
  ]);
  expect(await fetchBasketLines()).toEqual(['30 Losartan', '30 Amlodipine', '60 Metformin Tablet 500 mg']);
  await screen.findByRole('checkbox', { name: 'Free Losartan sample', checked: true });
});

/**
 * The upper-case ending in the name checks that the preview receives the extension as "jpg".
 */
const createPhoto = (size: number) => ({
  uri: 'data:image/jpeg;base64,/9j/4A==',
  name: 'a.JPG',
  type: 'image/jpeg',
  size,
});
/**
 * The two photos sit on either side of the limit: 10,000,000 is still accepted, and one more is
 * too big.
 */
const acceptedPhoto = createPhoto(10_000_000);
const tooBigPhoto = createPhoto(10_000_001);
const tileDimensions = { tileCount: 2, tileWidth: 150, maxColumns: 2, columnTileWidth: 150 };

/**
 * The chooser shows no tiles without a column count, so the context has to be provided here.
 */
const openChooser = () =>
  openComponent(() => (
    <TileDimensionsContext value={tileDimensions}>
      <PharmacyMediaChooser attachParams={{}} />
    </TileDimensionsContext>
  ));

it.each([
  [[acceptedPhoto], 'Some files have been removed for being unreadable'],
  [[], 'Sorry, we’re unable to load the file. Please try again.'],
])('reports photos that can’t be read (%#)', async (photos, message) => {
  // Reports one unreadable photo and then returns the readable ones, as a picker does when only
  // part of a selection fails.
  jest.mocked(pickPhotos).mockImplementationOnce(async (_, onUnreadable) => {
    onUnreadable(new Error('No picture'));
    return photos;
  });
  openChooser();
  await press('Photos');
  await screen.findByText(message);
  // With one readable photo the preview opens despite the message. With none, the app stays on the
  // route where it started.
  await waitForRoute(photos.length ? 'Pharmacy/FileSelectorPreviewScreen' : 'Start');
});

// Two accepted photos are passed as a list, a single one as `data` with its extension, and if none
// fits, the size dialog opens instead of the preview.
it.each([
  [
    [acceptedPhoto, tooBigPhoto, acceptedPhoto],
    'Pharmacy/FileSelectorPreviewScreen',
    { filesArray: [acceptedPhoto, acceptedPhoto] },
  ],
  [[tooBigPhoto, acceptedPhoto], 'Pharmacy/FileSelectorPreviewScreen', { data: acceptedPhoto, extension: 'jpg' }],
  [[tooBigPhoto, tooBigPhoto], 'Modal__FileSizeExceeded', {}],
])('previews only photos within the size limit (%#)', async (photos, route, params) => {
  jest.mocked(pickPhotos).mockResolvedValueOnce(photos);
  openChooser();
  await press('Photos');
  await waitForRoute(route, params);
});
