/*
 * Tests both pickers from the outside: a form with one `filesV3` item opens them, and the
 * assertions look at what the form holds afterwards. The camera, the document picker and the
 * permissions are mocked, whereas requests go to a sandbox that can delay them or make them fail.
 * Each test starts signed in and with permissions granted, then queues its own files and faults
 * before the press that uses them.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { getCameraAndMicPermissions } from '@/core/permissions';
import { FormComponent } from '@/modules/forms/FormComponent';
import type { FilesItem } from '@/modules/forms/items/filesV3';
import { type FormState, useFormItems } from '@/modules/forms/useFormItems';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { openSettings } from '@/platform/device/permissions';
import { pickDocument, takePhoto } from '@/platform/pictures/pickers';

import { UploadFile } from '../cloud/UploadFile';
import { getCloudImages } from './storedFiles';

// Jest hoists these calls above the imports, so the screens under test get the mocked modules as
// well.
jest.mock('@/platform/pictures/pickers');
jest.mock('@/platform/pictures/Viewfinder');
// Only `openSettings` is replaced; the other exports stay real. The mock of `@/core/permissions`
// below works the same way.
jest.mock('@/platform/device/permissions', () => ({
  ...jest.requireActual('@/platform/device/permissions'),
  openSettings: jest.fn(),
}));
jest.mock('@/core/permissions', () => ({
  ...jest.requireActual('@/core/permissions'),
  getCameraAndMicPermissions: jest.fn(),
}));

/**
 * The size limit is tested through the `size` field, so a test can pretend that a file is large
 * without creating its content.
 */
const scan = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf', size: 4 };
const photo = { uri: 'data:image/jpeg;base64,/9j/4A==', name: 'photo.jpg', type: 'image/jpeg', size: 4 };

/**
 * Reassigned on each render of the form, so `getAttachedFiles` has to be called again for the
 * latest value; an array kept from an earlier call may be out of date.
 */
let form: FormState<{ files?: FilesItem }>;
let account: Awaited<ReturnType<typeof signIn>>;
const getAttachedFiles = () => form.items.files?.value;

function renderForm(item: Partial<FilesItem>) {
  openComponent(() => {
    // `id` comes after the spread so that no test can change it, as `getAttachedFiles` looks the
    // item up by that name. The fields before the spread are defaults that a test may override.
    form = useFormItems<{ files?: FilesItem }>(() => [{ type: 'filesV3', showLabelArea: false, ...item, id: 'files' }]);
    return <FormComponent {...form.props} tokenObject={account.records.own} />;
  });
}

async function pickFile(changedFields: object) {
  // The result has to be queued before the press, which consumes it. `changedFields` wins over the
  // fields of `scan`.
  jest.mocked(pickDocument).mockResolvedValueOnce({ ...scan, ...changedFields });
  await press('Files');
}

beforeEach(async () => {
  jest.mocked(getCameraAndMicPermissions).mockResolvedValue({ cameraStatus: 'granted', micStatus: 'granted' });
  jest.mocked(openSettings).mockResolvedValue(true);
  account = await signIn();
  await sandbox.delete('/calls');
});

it('rejects a file that is too large, and keeps the preview after a cancelled or failed upload so that the patient can retry', async () => {
  // With this `resHandler`, a reply that contains a `fileid` is accepted as a success.
  renderForm({ mediaChooserParams: { cloudFileType: 'eloa', resHandler: ({ fileid }) => fileid } });
  await press(/Add an item/);
  // One byte above the limit is refused, while exactly 10,000,000 is accepted below, so the limit
  // itself is allowed.
  await pickFile({ size: 10_000_001 });
  await press('Close');
  await pickFile({ size: 10_000_000 });
  expect(await screen.findByText('scan.pdf')).toBeVisible();

  // The delay keeps the upload pending while Escape cancels it. `times: 1` confines the fault to
  // this attempt, so that it doesn't affect the later ones.
  await sandbox.post('/faults', { path: '/api/hmo/eloa', delay: 1000, times: 1 });
  await press('Attach');
  await userEvent.keyboard('{Escape}');
  expect(screen.getByText('scan.pdf')).toBeVisible();

  // The second attempt fails on the server. The third one has no fault and succeeds from the same
  // preview, without picking the file again.
  await sandbox.post('/faults', { path: '/api/hmo/eloa', status: 500, times: 1 });
  await press('Attach');
  await screen.findByText('Upload failed.');
  await press('Attach');
  await screen.findByRole('button', { name: 'Item Attached' });
  expect(getAttachedFiles()).toEqual([expect.objectContaining({ uploadid: expect.stringMatching(/\.pdf$/) })]);
  expect((await sandbox.getRequests('/api/hmo/eloa')).at(-1)?.authorization).toMatch(/^Token /);
  // The item isn't `multiple`, so the button for adding disappears once it holds a file.
  expect(screen.queryByText('Add an item')).toBeNull();
});

it('doesn’t close an incoming call when the upload finishes, and attaches the file after the call', async () => {
  // The spy still runs the real upload, but records its promise so that the test can wait for
  // precisely that upload.
  const uploadSpy = jest.spyOn(UploadFile, 'eloa');
  renderForm({ mediaChooserParams: { cloudFileType: 'eloa', resHandler: ({ fileid }) => fileid } });
  await press(/Add an item/);
  await pickFile({});
  await sandbox.addFault({ path: '/api/hmo/eloa', delay: 1000 });
  await press('Attach');
  await goTo('Flow__Calls/IncomingCall', { testMode: true });
  // Waits until the upload has settled underneath the call. Without this, the route check below
  // could pass merely because the upload was still running.
  await act(() => uploadSpy.mock.results[0]?.value);
  await waitForRoute('Flow__Calls/IncomingCall');
  // Closing the call gives the picker the focus back, and only then may the file be attached.
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Item Attached' });
});

it('retries the upload of a lab request automatically if there was no response', async () => {
  renderForm({ mediaChooserParams: { cloudFileType: 'prescription' } });
  await press(/Add an item/);
  await pickFile({});
  await sandbox.addFault({ path: '/api/prescriptions', method: 'POST', status: 'drop' });
  await press('Attach');
  // The longer timeout leaves room for the dropped request and the automatic second one. `Attach`
  // is pressed just once, so the second request can't come from the patient.
  await screen.findByRole('button', { name: 'Item Attached' }, { timeout: 5000 });
});

it('shows the sources again if an upload without a preview fails', async () => {
  // With `skipPreview`, picking the file starts the upload, which is why this test never presses
  // `Attach`.
  renderForm({ mediaChooserParams: { cloudFileType: 'eloa', skipPreview: true, excludedOptions: ['CLOUD'] } });
  await press(/Add an item/);
  await pickFile({});
  await screen.findByText('Upload failed.');
  expect(screen.getByRole('button', { name: 'Files' })).toBeVisible();
  expect(screen.queryByText('Cloud')).toBeNull();
  expect(getAttachedFiles()).toEqual([]);
});

it('replaces and removes one of several files, and adds no file if the precondition isn’t met', async () => {
  let isAllowed = true;
  // Reads `isAllowed` at each call, so the test can switch the precondition off halfway through.
  const precondition: FilesItem['precondition'] = (_, reject) => isAllowed || reject('Choose a patient first');
  renderForm({ multiple: true, value: [{ uploadid: 'a.pdf' }, { uploadid: 'b.pdf' }], precondition });
  // Opens the second file, at index 1. The new file has to take that place and leave `a.pdf`
  // first.
  await userEvent.click(screen.getAllByRole('button', { name: 'Item Attached' })[1] as HTMLElement);
  await pickFile({});
  await press('Attach');
  await waitFor(() =>
    expect(getAttachedFiles()).toMatchObject([{ uploadid: 'a.pdf' }, { uploadid: 'scan.pdf', url: scan.uri }]),
  );

  // Removes `a.pdf` at index 0, so only the replacement is left when the refused attempt follows.
  await userEvent.click((await screen.findAllByRole('button', { name: 'Remove' }))[0] as HTMLElement);
  isAllowed = false;
  await press('Attach more');
  expect(screen.getByRole('alert')).toHaveTextContent('Choose a patient first');
  expect(getAttachedFiles()).toMatchObject([{ uploadid: 'scan.pdf' }]);
});

it('opens the phone’s settings if a permission is denied, but still lets the patient choose an earlier upload', async () => {
  // A rejected promise represents the denied permission here, and overrides the default from
  // `beforeEach`.
  jest.mocked(getCameraAndMicPermissions).mockRejectedValue({});
  renderForm({});
  await press(/Add an item/);
  await screen.findByText('Press here to manage your permissions');
  await press('Camera');
  expect(openSettings).toHaveBeenCalledTimes(1);

  await press('Cloud');
  // The label is the file's name, or `File 1` if it has none.
  await press(/\.jpg|File 1/);
  await waitFor(() =>
    expect(getAttachedFiles()).toMatchObject([{ docid: expect.any(String), url: expect.any(String) }]),
  );
});

it('uploads a photo of an ID, and doesn’t upload it again when the patient selects it later', async () => {
  const uploadConfig = { extraFormData: { idtype: 'idback' } };
  const cameraRollParams = { cloudFileType: 'id', idType: 'idback', uploadConfig, token: undefined } as const;
  renderForm({ selectorType: 'CameraRoll', cameraRollParams });
  // The first photo is one byte too large and the second is acceptable. `Retake` opens the camera
  // again and so consumes the second one.
  jest
    .mocked(takePhoto)
    .mockResolvedValueOnce({ ...photo, size: 10_000_001 })
    .mockResolvedValueOnce(photo);
  await press(/Add an item/);
  await press('Camera');
  await press('Attach');
  // The size follows the sentence without a space because the message is built by appending the
  // number.
  await screen.findByText('Sorry, max. size should be 10MB. Please choose again.10000001');
  await press('Retake');
  await press('Attach');
  await screen.findByRole('button', { name: 'Item Attached' });
  const uploadid = getAttachedFiles()?.[0]?.uploadid;

  // The attached file now comes in as the initial value, so `Retake` leads to the grid instead of
  // the camera. `Picture 1` is the first image after the camera tile.
  await press('Item Attached');
  await press('Retake');
  await press('Picture 1');
  await press('Attach');
  await waitForRoute('Start');
  expect(getAttachedFiles()).toMatchObject([{ uploadid, idtype: 'idback' }]);
  // Counts only POST requests, because the list of earlier images is fetched from the same path.
  // One is expected: the oversized photo is never sent, and the earlier upload is returned as it
  // is.
  expect((await sandbox.getRequests('/api/ids')).filter(({ method }) => method === 'POST')).toHaveLength(1);
});

it('shows an error if the earlier images can’t be fetched', async () => {
  await sandbox.post('/faults', { path: '/api/ids', status: 500, times: 1 });
  renderForm({});
  // The error only appears if no cards of the requested type are in the store, so this type must
  // be one without stored cards.
  await goTo(ScreenNames.CameraRoll, { idType: 'bookletlast' });
  await screen.findByText(/error loading previously uploaded images/);
  expect(await screen.findByRole('button', { name: 'Camera' })).toBeVisible();
});

it('opens the camera at once if it is the only option, and closes the screen with the camera', async () => {
  let closeCamera = (_: undefined) => {};
  // Keeps the promise's resolver, so that the test decides when the camera closes. Resolving with
  // undefined means that no photo was taken.
  jest.mocked(takePhoto).mockReturnValueOnce(new Promise((resolve) => (closeCamera = resolve)));
  renderForm({});
  await goTo(ScreenNames.CameraRoll, { onlyUse: 'CAMERA' });
  await waitForRoute(ScreenNames.CameraRoll);
  await act(async () => closeCamera(undefined));
  await waitForRoute('Start');
});

it('lists only images, with the last one first', () => {
  // `b.pdf` is no image and `png` has no dot, so both are dropped. `a.JPG` shows that case doesn't
  // matter, and `c.png` takes its URL from the cache and moves to the front.
  const documents = ['a.JPG', 'b.pdf', 'png', 'c.png'].map((uploadid) => ({ uploadid, docid: uploadid }));
  expect(getCloudImages(documents, { 'c.png': { url: 'cached' } })).toMatchObject([
    { uri: 'cached' },
    { uploadid: 'a.JPG' },
  ]);
});
