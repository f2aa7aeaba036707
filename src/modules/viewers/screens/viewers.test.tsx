/*
 * Opens the viewer screens against a sandbox back end, and checks what is visible, which links
 * open, and which requests and events arrive. The mocked PDF view draws nothing but stores its
 * props in a shared variable. Tests wait for its source, then call its handlers to act out a
 * finished load, a failure or a pressed link. Before each test the store is reset and a patient
 * signs in, and that patient's token is used to create files. Tests that depend on delays install
 * a fake clock and move it by hand.
 */
import { installFakeClock } from '@test/clock';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { navigateTo } from '@test/openScreen';
import { openSelector } from '@test/openSelector';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { saveToAlbum } from '@/platform/files/saveFile';
import type { PdfViewProps } from '@/platform/pdf/types';
import { copyText } from '@/platform/sharing/clipboard';
import * as links from '@/platform/web/links';

import { ScreenNames } from '../routeNames';

// PDFs only render in a real browser. This mock keeps the props of the PDF view, so that a test can call its handlers.
let mockPDFProps: PdfViewProps | undefined;
// Jest moves this call above the imports, and its factory may only use outside variables whose
// names start with "mock", so `mockPDFProps` has to keep that prefix.
jest.mock('@/platform/pdf/PdfView', () => ({
  PdfView(props: PdfViewProps) {
    mockPDFProps = props;
    return null;
  },
}));
jest.mock('@/platform/map/MapView', () => ({ MapView: () => null }));
jest.mock('@/platform/files/saveFile');
jest.mock('@/platform/sharing/clipboard');

const openLink = jest.spyOn(links, 'openLink');
const findButton = (name: string | RegExp) => screen.findByRole('button', { name });
/**
 * Returns null at once instead of waiting, which makes it suitable for checking that the button is
 * gone.
 */
const queryReloadButton = () => screen.queryByRole('button', { name: 'Reload File' });
/**
 * Turns the whole log into one string, so that a test can search it for a word wherever it occurs.
 */
const getLoggedEvents = async () => JSON.stringify(await sandbox.get('/insight'));

/** URLs from the back end contain "/stored/". */
const waitForPDF = (url: RegExp) => waitFor(() => expect(mockPDFProps?.source).toMatch(url));
/**
 * Does nothing if no PDF view has rendered yet, so a test has to wait for the PDF first.
 */
const failPDF = () => act(() => mockPDFProps?.onError?.(new Error('Damaged')));
const finishLoadingPDF = () => act(() => mockPDFProps?.onLoad?.());

let token = '';

beforeEach(async () => {
  // Otherwise the source from the previous test could satisfy `waitForPDF` before the new screen
  // has rendered.
  mockPDFProps = undefined;
  // Removes the calls and the rejections set by an earlier test. The new default also keeps the
  // real `openLink` from running.
  openLink.mockReset().mockResolvedValue();
  store.dispatch(System.SystemReset());
  token = (await signIn()).records.own.token;
});

describe('the file viewer', () => {
  // The viewer needs `cloudFileType` to fetch a URL, and shows an error without it.
  const createFile = async (kind: string) => ({
    ...(await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind })),
    cloudFileType: 'session',
  });
  // The extra params come last, so they replace those of the created file. `{ uploadid: undefined
  // }` even removes its id.
  const openFile = async (kind: string, extraParams = {}) =>
    openRoute(ScreenNames.FileViewer, { ...(await createFile(kind)), ...extraParams });

  // The columns are the kind of file, extra route params, the order button's name (null for no
  // button), and whether the pharmacy banner is visible. Several kinds appear more than once to
  // show what one param changes: a free sample offers a claim at first, but the normal order
  // button and the banner once its coupon is redeemed.
  it.each<[string, object, RegExp | null, boolean]>([
    ['prescription', {}, /^Order Now$/, true],
    ['prescription', { sender: 'patient' }, null, false],
    ['prescription', { pagetype: '' }, /^Order from Pharmacy$/, false],
    ['sensorInvite', {}, /^Order Now$/, false],
    ['weightCoupon', {}, /^Claim by .*NCR only$/, false],
    ['freeSample', {}, /^Claim Sample by /, false],
    ['freeSample', { coupons: [{ programid: '60ace280561db2b10b21a08d', status: 'redeemed' }] }, /^Order Now$/, true],
    ['labRequest', { orderid: 'o' }, /^View Lab Booking/, false],
    ['labRequest', { source: 'Flow__MedicineOrders/LabOrderDetails' }, null, false],
    ['certificate', {}, null, false],
    ['referral', {}, /^Book Consultation$/, false],
    ['prescription', { loyaltyPoints: { id: 'p', status: 'pending', pointsearned: 5 } }, /^Claim 5.00/, false],
  ])('shows for a %s with %j the button %s', async (kind, extraParams, buttonName, hasPharmacyBanner) => {
    await openFile(kind, extraParams);
    // The button count below doesn't wait for anything, so the document has to be there first.
    await waitForPDF(/stored/);
    if (buttonName) await findButton(buttonName);
    // Without an order button, the screen has only the two buttons in its header.
    else expect(screen.getAllByRole('button')).toHaveLength(2);
    expect(!!screen.queryByText('Same-Day Delivery')).toBe(hasPharmacyBanner);
  });

  // Follows the order of the sources: the fetched URL fails, then the given one, and only then
  // does the error appear. The reload starts again with a fetched URL.
  it('tries the URL from the route params after the fetched one, and fetches a new URL on "Reload File"', async () => {
    await openFile('prescription', { url: 'https://example.org/given.pdf' });
    await waitForPDF(/stored/);
    failPDF();
    await waitForPDF(/given/);
    failPDF();
    await press('Reload File');
    await waitForPDF(/stored/);
    // The absence check below would pass too early if the error hadn't been logged yet, so wait
    // for it first.
    await waitFor(async () => expect(await getLoggedEvents()).toContain('ERROR_LOAD'));
    expect(await getLoggedEvents()).not.toContain('Signature');
  });

  it('retries behind the error message until the file has loaded, and logs only one view', async () => {
    // Removes events from earlier tests, because this one counts the views in the whole log.
    await sandbox.delete('/insight');
    await openFile('certificate');
    await waitForPDF(/stored/);
    // Installed after the file has opened, so that the opening runs in real time and only the
    // retry depends on the fake clock.
    const clock = installFakeClock();
    failPDF();
    await clock.advance(1000);
    // With the old props gone, a source can only come from a render after the first second, which
    // shows that the viewer tried again by itself.
    mockPDFProps = undefined;
    await clock.advance(2000);
    await waitForPDF(/stored/);
    // The message is still there although the PDF view has rendered again. It disappears when the
    // load finishes.
    await findButton('Reload File');
    finishLoadingPDF();
    expect(queryReloadButton()).toBeNull();
    const loggedEvents = await getLoggedEvents();
    expect(loggedEvents.match(/PrescriptionView_UploadID/g)).toHaveLength(1);
  });

  it('shows an error if a file is slow, but continues to load it, even after a press on "Reload File"', async () => {
    // Has to come before the screen opens, so that the timer for slow files runs on the fake
    // clock.
    const clock = installFakeClock();
    const file = await createFile('certificate');
    const countURLRequests = async () => (await sandbox.getRequests(`/api/messages/files/${file.uploadid}`)).length;
    openRoute(ScreenNames.FileViewer, file);
    await waitForPDF(/stored/);
    expect(await countURLRequests()).toBe(1);
    await clock.advance(70_000);
    // The press hides the message and starts another wait for the same load. After 70 more seconds
    // the message returns, and the request count is still 1.
    await clock.user.click(await findButton('Reload File'));
    expect(queryReloadButton()).toBeNull();
    await clock.advance(70_000);
    await findButton('Reload File');
    expect(await countURLRequests()).toBe(1);
    finishLoadingPDF();
    expect(queryReloadButton()).toBeNull();
  });

  // Each case replaces one param of a working prescription, so the error has a single cause.
  it.each([{ uploadid: undefined }, { cloudFileType: 'eloa' }, { uploadid: 'unknown.pdf' }])(
    'shows an error for a file with %j',
    async (extraParams) => {
      await openFile('prescription', extraParams);
      await findButton('Reload File');
    },
  );

  it('opens a text document in another app, and copies its URL if no app can open it', async () => {
    // Replaces the default from `beforeEach`, which lets links open successfully.
    openLink.mockRejectedValue(new Error('No app'));
    await openFile('mealPlan');
    await screen.findByText('Unable to show file');
    await screen.findByText('No support for this file. URL is copied instead.');
    expect(copyText).toHaveBeenCalledWith(expect.stringContaining('.docx'));
  });

  it('opens links in a document only if they lead to the site for its QR code', async () => {
    await openFile('certificate');
    await waitForPDF(/stored/);
    const qrCodeOrigin = new URL(settings.qrCodeURL).origin;
    // In a URL, the part before "@" is user information, so this one leads to example.org although
    // it begins with the expected origin. Comparing only the start of the text would let it
    // through.
    act(() => mockPDFProps?.onPressLink?.(`${qrCodeOrigin}@example.org/`));
    await waitForRoute(ScreenNames.FileViewer);
    act(() => mockPDFProps?.onPressLink?.(`${qrCodeOrigin}/verify`));
    await waitForRoute(ScreenNames.WebViewScreen, { url: `${qrCodeOrigin}/verify` });
  });

  it('shows the order button for a file from a link only after the list of files has been fetched', async () => {
    const { uploadid } = await createFile('prescription');
    // The fault affects just the first request for the list, so the retry below succeeds.
    await sandbox.addFault({ path: '/api/messages/session/files', status: 500 });
    openRoute(ScreenNames.FileViewer, {
      uploadid,
      token,
      cloudFileType: 'session',
      sender: 'doctor',
      __shouldFetchTokenFiles: true,
    });
    // The button may exist while the first request is still running. Wait until it is no longer
    // busy, so that the press starts a retry.
    await waitFor(async () => expect(await findButton('Please press to retry')).not.toHaveAttribute('aria-busy'));
    await press('Please press to retry');
    await press('Order Now');
    await waitForRoute('Modal__GenericInstructionModal', { prescriptionDetails: { uploadid, token } });
  });

  it('returns the file to the screen that lets the patient select one', async () => {
    const file = await createFile('labRequest');
    // The source in the params comes back in the answer, together with the file's id.
    await openSelector({ ...file, __viewerSource: 'Flow__Selectors/ItemSelector' }, ScreenNames.FileViewer);
    await press('Select');
    await waitForRoute('Start', {
      answer: { uploadid: file.uploadid, __viewerSource: 'Flow__Selectors/ItemSelector' },
    });
  });
});

describe('the viewer of educational materials', () => {
  it('fetches an unknown material, reuses URLs until "Reload File" is pressed, and counts one view', async () => {
    // The patient's token is part of the material's id, which keeps the count apart from requests
    // for other patients.
    const countURLRequests = async () =>
      (await sandbox.getRequests(`/api/pxmaterials/bloodPressure${token}/files/Guide`)).length;
    openRoute(ScreenNames.FileViewerEducMaterial, { uploadid: `bloodPressure${token}` });
    await waitForPDF(/stored/);
    expect(await findButton('Previous')).toBeDisabled();
    await press('Next');
    await screen.findByText('2/3 Attached Files');
    // Cleared so that the wait below needs a new render of the first file. The count of 1 then
    // shows that its URL was reused.
    mockPDFProps = undefined;
    await press('Previous');
    await waitForPDF(/stored/);
    expect(await countURLRequests()).toBe(1);
    failPDF();
    await press('Reload File');
    await waitFor(async () => expect(await countURLRequests()).toBe(2));
    const views = await sandbox.get<{ token: string }[]>('/materials/views');
    // The list can contain views by other patients, so filter it by token before counting.
    expect(views.filter((view) => view.token === token)).toHaveLength(1);
  });

  it('does not show an error response as the doctor’s text, and opens the PDF version in another app', async () => {
    await sandbox.addFault({ path: `/api/pxmaterials/salt${token}/view`, status: 500 });
    openRoute(ScreenNames.FileViewerEducMaterial, { uploadid: `salt${token}` });
    await press('Reload File');
    const frame = await screen.findByTitle('Eating with less salt');
    expect(frame.getAttribute('srcdoc')).toContain('calamansi');
    // Without "same-origin", the browser gives the frame an origin of its own, and scripts in it
    // can't reach the app's page or storage.
    expect(frame.getAttribute('sandbox')).not.toContain('same-origin');
    await press('Share');
    await press('Open Externally');
    await waitFor(() => expect(openLink).toHaveBeenCalledWith(expect.stringContaining('/stored/')));
    expect(screen.queryByText('Copy URL')).toBeNull();
  });
});

it('closes the PDF viewer if there is no document, and fetches a new URL if the old one has expired', async () => {
  // Puts an empty screen underneath, so that the PDF viewer has somewhere to go back to when it
  // opens without a URL.
  openComponent(() => null);
  navigateTo(ScreenNames.PDFViewer);
  await waitForRoute('Start');
  const { uploadid } = await sandbox.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'certificate' });
  await goTo(ScreenNames.PDFViewer, {
    url: 'https://example.org/a.pdf?Expires=1',
    uploadid,
    token,
    fileObj: { downloadExists: true },
  });
  await press('Share');
  await press('Open Externally');
  // The old URL doesn't contain the upload id, so a match proves that a new one was fetched.
  await waitFor(() => expect(openLink).toHaveBeenCalledWith(expect.stringContaining(uploadid)));
});

it('shows in the media viewer whether an image was saved, and cancels a download on a second press', async () => {
  jest.mocked(saveToAlbum).mockResolvedValue();
  // The upload id has an upper-case extension, unlike the URL.
  openRoute(ScreenNames.MediaViewer, { url: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.JPG' });
  const clock = installFakeClock();
  const pressButton = async (name: string | RegExp) => clock.user.click(await findButton(name));
  await sandbox.addFault({ host: 'files', path: '/samples/', status: 403 });
  await pressButton('Download');
  // The failed download leaves "Error" on the button, and pressing it starts a second attempt
  // without the fault.
  await pressButton('Error');
  await findButton('Downloaded!');
  // The time for which the button shows a result, after which it says "Download" again.
  await clock.advance(4000);
  // The delay keeps the third download running long enough to be cancelled.
  await sandbox.addFault({ host: 'files', path: '/samples/', delay: 5000 });
  await pressButton('Download');
  await pressButton(/Press again to Cancel/);
  await findButton('Cancelled');
  // Of the three downloads, the first failed and the last was cancelled, so only the second
  // reached the album.
  expect(saveToAlbum).toHaveBeenCalledTimes(1);
});

it('shows an error in the media viewer if an image fails to load, and loads it again automatically', async () => {
  openRoute(ScreenNames.MediaViewer, { url: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.JPG' });
  const clock = installFakeClock();
  fireEvent.error(await screen.findByRole('img', { name: 'Picture' }));
  await findButton('Reload File');
  // Enough time for the automatic retry, which puts the image back without a press on the button.
  await clock.advance(2000);
  await screen.findByRole('img', { name: 'Picture' });
});

it('opens a branch of the laboratory in the map app, and returns it to the screen that asked for a branch', async () => {
  // The name contains characters with a meaning in the map link: "&" separates query parameters,
  // and parentheses enclose the label. The link below therefore has %26, %28 and %29 in their
  // place.
  const branch = { branchName: 'A&B (Main)', latitude: 14.5, longitude: 121 };
  await openSelector({ mapViewerType: 'HPBranchInfo', data: branch }, ScreenNames.MapViewer);
  await press('Share');
  expect(openLink).toHaveBeenCalledWith('geo:0,0?q=14.5,121(Ve-Vuvuziziz%20Diagnostics%20-%20A%26B%20%28Main%29)');
  await press('Select');
  // The selected branch is returned in an array, even though there is just one.
  await waitForRoute('Start', { answer: { value: [branch], __selectorSource: ScreenNames.MapViewer } });
});
