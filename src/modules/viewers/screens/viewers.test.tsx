import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent, openRoute } from '@test/openRoute';
import { navigateTo } from '@test/openScreen';
import { openSelector } from '@test/openSelector';
import { press } from '@test/press';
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

// Nothing is drawn without a browser, so the test plays the PDF view. The journeys use the real one.
let mockView: PdfViewProps | undefined;
jest.mock('@/platform/pdf/PdfView', () => ({
  PdfView(props: PdfViewProps) {
    mockView = props;
    return null;
  },
}));
jest.mock('@/platform/map/MapView', () => ({ MapView: () => null }));
jest.mock('@/platform/files/saveFile');
jest.mock('@/platform/sharing/clipboard');

const openLink = jest.spyOn(links, 'openLink');
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const shows = (source: RegExp) => waitFor(() => expect(mockView?.source).toMatch(source));
const breaks = () => act(() => mockView?.onError?.(new Error('Damaged')));
let token = '';

beforeEach(async () => {
  mockView = undefined;
  openLink.mockReset().mockResolvedValue();
  store.dispatch(System.SystemReset());
  token = (await signIn()).records.own.token;
});

describe('the file viewer', () => {
  const shared = async (kind: string) => ({
    ...(await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind })),
    cloudFileType: 'session',
  });
  const open = async (kind: string, more = {}) =>
    openRoute(ScreenNames.FileViewer, { ...(await shared(kind)), ...more });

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
  ])('under a %s with %j offers %s', async (kind, more, action, hasBanner) => {
    await open(kind, more);
    await shows(/stored/);
    if (action) await button(action);
    else expect(screen.getAllByRole('button')).toHaveLength(2);
    expect(!!screen.queryByText('Same-Day Delivery')).toBe(hasBanner);
  });

  it('falls back on the given address, then fails, and starts anew with a fresh one', async () => {
    await open('prescription', { url: 'https://example.org/given.pdf' });
    await shows(/stored/);
    breaks();
    await shows(/given/);
    breaks();
    await press('Reload File');
    await shows(/stored/);
    await waitFor(async () => expect(JSON.stringify(await control.get('/insight'))).toContain('ERROR_LOAD'));
    expect(JSON.stringify(await control.get('/insight'))).not.toContain('Signature');
  });

  it('tries again behind its message until the file shows, and counts one view', async () => {
    await control.delete('/insight');
    await open('certificate');
    await shows(/stored/);
    const clock = installFakeClock();
    breaks();
    await clock.advance(1000);
    mockView = undefined;
    await clock.advance(2000);
    await shows(/stored/);
    await button('Reload File');
    act(() => mockView?.onLoad?.());
    expect(screen.queryByRole('button', { name: 'Reload File' })).toBeNull();
    const reports = JSON.stringify(await control.get('/insight'));
    expect(reports.match(/PrescriptionView_UploadID/g)).toHaveLength(1);
  });

  it('says after a minute that a slow file didn’t come, and goes on loading it, whatever is pressed', async () => {
    const clock = installFakeClock();
    const file = await shared('certificate');
    const lookUps = async () => (await control.calls(`/api/messages/files/${file.uploadid}`)).length;
    openRoute(ScreenNames.FileViewer, file);
    await shows(/stored/);
    expect(await lookUps()).toBe(1);
    await clock.advance(70_000);
    await clock.user.click(await button('Reload File'));
    expect(screen.queryByRole('button', { name: 'Reload File' })).toBeNull();
    await clock.advance(70_000);
    await button('Reload File');
    expect(await lookUps()).toBe(1);
    act(() => mockView?.onLoad?.());
    expect(screen.queryByRole('button', { name: 'Reload File' })).toBeNull();
  });

  it.each([{ uploadid: undefined }, { cloudFileType: 'eloa' }, { uploadid: 'unknown.pdf' }])(
    'shows the error for %j',
    async (more) => {
      await open('prescription', more);
      await button('Reload File');
    },
  );

  it('hands a text document to another app, and copies its address where none takes it', async () => {
    openLink.mockRejectedValue(new Error('No app'));
    await open('mealPlan');
    await screen.findByText('Unable to show file');
    await screen.findByText('No support for this file. URL is copied instead.');
    expect(copyText).toHaveBeenCalledWith(expect.stringContaining('.docx'));
  });

  it('follows only the links of the QR codes', async () => {
    await open('certificate');
    await shows(/stored/);
    const own = new URL(settings.qrCodeURL).origin;
    act(() => mockView?.onPressLink?.(`${own}@example.org/`));
    await waitForRoute(ScreenNames.FileViewer);
    act(() => mockView?.onPressLink?.(`${own}/verify`));
    await waitForRoute(ScreenNames.WebViewScreen, { url: `${own}/verify` });
  });

  it('offers an order for a linked file only once the list of files has come', async () => {
    const { uploadid } = await shared('prescription');
    await control.fault({ path: '/api/messages/session/files', status: 500 });
    openRoute(ScreenNames.FileViewer, {
      uploadid,
      token,
      cloudFileType: 'session',
      sender: 'doctor',
      __shouldFetchTokenFiles: true,
    });
    await waitFor(async () => expect(await button('Please press to retry')).not.toHaveAttribute('aria-busy'));
    await press('Please press to retry');
    await press('Order Now');
    await waitForRoute('Modal__GenericInstructionModal', { prescriptionDetails: { uploadid, token } });
  });

  it('hands the file to the caller of a selector', async () => {
    const file = await shared('labRequest');
    await openSelector({ ...file, __viewerSource: 'Flow__Selectors/ItemSelector' }, ScreenNames.FileViewer);
    await press('Select');
    await waitForRoute('Start', {
      answer: { uploadid: file.uploadid, __viewerSource: 'Flow__Selectors/ItemSelector' },
    });
  });
});

describe('an educational material', () => {
  it('is fetched where it is unknown, turns its pages, renews a dead address and counts one view', async () => {
    const lookUps = async () => (await control.calls(`/api/pxmaterials/bloodPressure${token}/files/Guide`)).length;
    openRoute(ScreenNames.FileViewerEducMaterial, { uploadid: `bloodPressure${token}` });
    await shows(/stored/);
    expect(await button('Previous')).toBeDisabled();
    await press('Next');
    await screen.findByText('2/3 Attached Files');
    mockView = undefined;
    await press('Previous');
    await shows(/stored/);
    expect(await lookUps()).toBe(1);
    breaks();
    await press('Reload File');
    await waitFor(async () => expect(await lookUps()).toBe(2));
    const views = await control.get<{ token: string }[]>('/materials/views');
    expect(views.filter((view) => view.token === token)).toHaveLength(1);
  });

  it('shows no error answer as the doctor’s text, and opens its print outside', async () => {
    await control.fault({ path: `/api/pxmaterials/salt${token}/view`, status: 500 });
    openRoute(ScreenNames.FileViewerEducMaterial, { uploadid: `salt${token}` });
    await press('Reload File');
    const frame = await screen.findByTitle('Eating with less salt');
    expect(frame.getAttribute('srcdoc')).toContain('calamansi');
    expect(frame.getAttribute('sandbox')).not.toContain('same-origin');
    await press('Share');
    await press('Open Externally');
    await waitFor(() => expect(openLink).toHaveBeenCalledWith(expect.stringContaining('/stored/')));
    expect(screen.queryByText('Copy URL')).toBeNull();
  });
});

it('the PDF viewer leaves without a document, and renews an address that has run out', async () => {
  openComponent(() => null);
  navigateTo(ScreenNames.PDFViewer);
  await waitForRoute('Start');
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'certificate' });
  await goTo(ScreenNames.PDFViewer, {
    url: 'https://example.org/a.pdf?Expires=1',
    uploadid,
    token,
    fileObj: { downloadExists: true },
  });
  await press('Share');
  await press('Open Externally');
  await waitFor(() => expect(openLink).toHaveBeenCalledWith(expect.stringContaining(uploadid)));
});

it('the media viewer tells how saving went', async () => {
  jest.mocked(saveToAlbum).mockResolvedValue();
  openRoute(ScreenNames.MediaViewer, { url: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.JPG' });
  const clock = installFakeClock();
  const push = async (name: string | RegExp) => clock.user.click(await button(name));
  await control.fault({ host: 'files', path: '/samples/', status: 403 });
  await push('Download');
  await push('Error');
  await button('Downloaded!');
  await clock.advance(4000);
  await control.fault({ host: 'files', path: '/samples/', delay: 5000 });
  await push('Download');
  await push(/Press again to Cancel/);
  await button('Cancelled');
  expect(saveToAlbum).toHaveBeenCalledTimes(1);
});

it('the media viewer says that a picture didn’t come, and shows it once it does', async () => {
  openRoute(ScreenNames.MediaViewer, { url: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.JPG' });
  const clock = installFakeClock();
  fireEvent.error(await screen.findByRole('img', { name: 'Picture' }));
  await button('Reload File');
  await clock.advance(2000);
  await screen.findByRole('img', { name: 'Picture' });
});

it('the map viewer opens a branch in the maps app, and gives it to the caller', async () => {
  const data = { branchName: 'A&B (Main)', latitude: 14.5, longitude: 121 };
  await openSelector({ mapViewerType: 'HPBranchInfo', data }, ScreenNames.MapViewer);
  await press('Share');
  expect(openLink).toHaveBeenCalledWith('geo:0,0?q=14.5,121(Ve-Vuvuziziz%20Diagnostics%20-%20A%26B%20%28Main%29)');
  await press('Select');
  await waitForRoute('Start', { answer: { value: [data], __selectorSource: ScreenNames.MapViewer } });
});
