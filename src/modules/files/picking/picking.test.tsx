import { control } from '@test/control';
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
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

jest.mock('@/platform/pictures/pickers');
jest.mock('@/platform/pictures/Viewfinder');
jest.mock('@/platform/device/permissions', () => ({
  ...jest.requireActual('@/platform/device/permissions'),
  openSettings: jest.fn(),
}));
jest.mock('@/core/permissions', () => ({
  ...jest.requireActual('@/core/permissions'),
  getCameraAndMicPermissions: jest.fn(),
}));

const scan = { uri: 'data:application/pdf;base64,JVBERg==', name: 'scan.pdf', type: 'application/pdf', size: 4 };
const photo = { uri: 'data:image/jpeg;base64,/9j/4A==', name: 'photo.jpg', type: 'image/jpeg', size: 4 };

let form: FormState<{ files?: FilesItem }>;
let account: Awaited<ReturnType<typeof signIn>>;
const attached = () => form.items.files?.value;

function open(item: Partial<FilesItem>) {
  openComponent(() => {
    form = useFormItems<{ files?: FilesItem }>(() => [{ type: 'filesV3', showLabelArea: false, ...item, id: 'files' }]);
    return <FormComponent {...form.props} tokenObject={account.records.own} />;
  });
}

async function pickFile(file: object) {
  jest.mocked(pickDocument).mockResolvedValueOnce({ ...scan, ...file });
  await press('Files');
}

beforeEach(async () => {
  jest.mocked(getCameraAndMicPermissions).mockResolvedValue({ cameraStatus: 'granted', micStatus: 'granted' });
  jest.mocked(openSettings).mockResolvedValue(true);
  account = await signIn();
  await control.delete('/calls');
});

it('refuses a file over the limit, keeps the preview after an upload that fails or is given up, and attaches then', async () => {
  open({ mediaChooserParams: { cloudFileType: 'eloa', resHandler: ({ fileid }) => fileid } });
  await press(/Add an item/);
  await pickFile({ size: 10_000_001 });
  await press('Close');
  await pickFile({ size: 10_000_000 });
  expect(await screen.findByText('scan.pdf')).toBeVisible();

  await control.post('/faults', { path: '/api/hmo/eloa', delay: 1000, times: 1 });
  await press('Attach');
  await userEvent.keyboard('{Escape}');
  expect(screen.getByText('scan.pdf')).toBeVisible();

  await control.post('/faults', { path: '/api/hmo/eloa', status: 500, times: 1 });
  await press('Attach');
  await screen.findByText('Upload failed.');
  await press('Attach');
  await screen.findByRole('button', { name: 'Item Attached' });
  expect(attached()).toEqual([expect.objectContaining({ uploadid: expect.stringMatching(/\.pdf$/) })]);
  expect((await control.calls('/api/hmo/eloa')).at(-1)?.authorization).toMatch(/^Token /);
  expect(screen.queryByText('Add an item')).toBeNull();
});

it('closes no call that came in during an upload, and attaches after it', async () => {
  const uploading = jest.spyOn(UploadFile, 'eloa');
  open({ mediaChooserParams: { cloudFileType: 'eloa', resHandler: ({ fileid }) => fileid } });
  await press(/Add an item/);
  await pickFile({});
  await control.fault({ path: '/api/hmo/eloa', delay: 1000 });
  await press('Attach');
  await goTo('Flow__Calls/IncomingCall', { testMode: true });
  await act(() => uploading.mock.results[0]?.value);
  await waitForRoute('Flow__Calls/IncomingCall');
  act(() => navigationRef.goBack());
  await screen.findByRole('button', { name: 'Item Attached' });
});

it('sends a lab request’s file once more by itself after a lost answer', async () => {
  open({ mediaChooserParams: { cloudFileType: 'prescription' } });
  await press(/Add an item/);
  await pickFile({});
  await control.fault({ path: '/api/prescriptions', method: 'POST', status: 'drop' });
  await press('Attach');
  await screen.findByRole('button', { name: 'Item Attached' }, { timeout: 5000 });
});

it('shows the sources again when an upload without preview is not accepted', async () => {
  open({ mediaChooserParams: { cloudFileType: 'eloa', skipPreview: true, excludedOptions: ['CLOUD'] } });
  await press(/Add an item/);
  await pickFile({});
  await screen.findByText('Upload failed.');
  expect(screen.getByRole('button', { name: 'Files' })).toBeVisible();
  expect(screen.queryByText('Cloud')).toBeNull();
  expect(attached()).toEqual([]);
});

it('replaces and removes one of several files, and keeps them when its condition refuses', async () => {
  let isAllowed = true;
  const precondition: FilesItem['precondition'] = (_, reject) => isAllowed || reject('Choose a patient first');
  open({ multiple: true, value: [{ uploadid: 'a.pdf' }, { uploadid: 'b.pdf' }], precondition });
  await userEvent.click(screen.getAllByRole('button', { name: 'Item Attached' })[1] as HTMLElement);
  await pickFile({});
  await press('Attach');
  await waitFor(() =>
    expect(attached()).toMatchObject([{ uploadid: 'a.pdf' }, { uploadid: 'scan.pdf', url: scan.uri }]),
  );

  await userEvent.click((await screen.findAllByRole('button', { name: 'Remove' }))[0] as HTMLElement);
  isAllowed = false;
  await press('Attach more');
  expect(screen.getByRole('alert')).toHaveTextContent('Choose a patient first');
  expect(attached()).toMatchObject([{ uploadid: 'scan.pdf' }]);
});

it('leads to the settings while access is refused, and still answers a stored file', async () => {
  jest.mocked(getCameraAndMicPermissions).mockRejectedValue({});
  open({});
  await press(/Add an item/);
  await screen.findByText('Press here to manage your permissions');
  await press('Camera');
  expect(openSettings).toHaveBeenCalledTimes(1);

  await press('Cloud');
  await press(/\.jpg|File 1/);
  await waitFor(() => expect(attached()).toMatchObject([{ docid: expect.any(String), url: expect.any(String) }]));
});

it('uploads a photo of an ID, and offers it again without a second upload', async () => {
  const uploadConfig = { extraFormData: { idtype: 'idback' } };
  const cameraRollParams = { cloudFileType: 'id', idType: 'idback', uploadConfig, token: undefined } as const;
  open({ selectorType: 'CameraRoll', cameraRollParams });
  jest
    .mocked(takePhoto)
    .mockResolvedValueOnce({ ...photo, size: 10_000_001 })
    .mockResolvedValueOnce(photo);
  await press(/Add an item/);
  await press('Camera');
  await press('Attach');
  await screen.findByText('Sorry, max. size should be 10MB. Please choose again.10000001');
  await press('Retake');
  await press('Attach');
  await screen.findByRole('button', { name: 'Item Attached' });
  const uploadid = attached()?.[0]?.uploadid;

  await press('Item Attached');
  await press('Retake');
  await press('Picture 1');
  await press('Attach');
  await waitForRoute('Start');
  expect(attached()).toMatchObject([{ uploadid, idtype: 'idback' }]);
  expect((await control.calls('/api/ids')).filter(({ method }) => method === 'POST')).toHaveLength(1);
});

it('says when earlier pictures cannot be fetched', async () => {
  await control.post('/faults', { path: '/api/ids', status: 500, times: 1 });
  open({});
  await goTo(ScreenNames.CameraRoll, { idType: 'bookletlast' });
  await screen.findByText(/error loading previously uploaded images/);
  expect(await screen.findByRole('button', { name: 'Camera' })).toBeVisible();
});

it('opens only the camera where it is told to, and leaves with it', async () => {
  let closeCamera = (_: undefined) => {};
  jest.mocked(takePhoto).mockReturnValueOnce(new Promise((resolve) => (closeCamera = resolve)));
  open({});
  await goTo(ScreenNames.CameraRoll, { onlyUse: 'CAMERA' });
  await waitForRoute(ScreenNames.CameraRoll);
  await act(async () => closeCamera(undefined));
  await waitForRoute('Start');
});

it('offers only pictures, the last one first', () => {
  const list = ['a.JPG', 'b.pdf', 'png', 'c.png'].map((uploadid) => ({ uploadid, docid: uploadid }));
  expect(getCloudImages(list, { 'c.png': { url: 'cached' } })).toMatchObject([
    { uri: 'cached' },
    { uploadid: 'a.JPG' },
  ]);
});
