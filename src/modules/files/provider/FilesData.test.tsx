import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { setSocketStatus } from '@test/setSocketStatus';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { FilesData } from './FilesData';

async function renderFilesData() {
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
  const account = await signIn();
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
  await sandbox.delete('/calls');
  return { ...account, result: renderDataHook(() => FilesData.useValue(), FilesData) };
}

const getRequestedPaths = async () => {
  const requests = await sandbox.getRequests('/api/');
  return requests.map(({ path }) => path.replace('/api', '')).sort();
};

const receivedFilesPath = '/messages/session/files';
const labResultsPath = '/messages/labresults';
const materialsPath = '/pxmaterials';

it('fetches everything only once when screens refresh several times', async () => {
  const { records, result } = await renderFilesData();
  act(() => {
    result.current.func__Refresh(false, false, records.own.token);
    result.current.func__Refresh();
    result.current.func__Refresh(true);
  });
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await waitFor(() => expect(result.current).toMatchObject({ ready: true, refreshing: false }));

  const { files, labTests, prescriptions, educ } = result.current.data;
  expect([files.length, labTests.length, prescriptions.length, educ.length]).toEqual([16, 3, 11, 2]);
  expect(await getRequestedPaths()).toEqual([
    labResultsPath,
    receivedFilesPath,
    receivedFilesPath,
    receivedFilesPath,
    materialsPath,
  ]);

  act(() => result.current.func__Refresh());
  expect(result.current.refreshing).toBe(false);
});

it('fetches the files of one patient record, and shows the other lists although one list fails', async () => {
  const { records, result } = await renderFilesData();
  await sandbox.addFault({ path: `/api${labResultsPath}`, status: 500 });
  act(() => result.current.func__Refresh(true, false, records.daughters.token));
  await waitFor(() => expect(result.current.ready).toBe(true));
  expect(result.current.data.files.map(({ cloudFileType }) => cloudFileType)).toEqual(['educ', 'educ', 'session']);
  const recordPaths = (await getRequestedPaths()).filter((path) => ![labResultsPath, materialsPath].includes(path));
  expect(recordPaths).toEqual([receivedFilesPath]);
});

it('sends a single short request while the back end is unreachable, and fetches the files afterwards', async () => {
  const { result } = await renderFilesData();
  const clock = installFakeClock();
  await clock.advance(6000);
  setSocketStatus('disconnected');
  await sandbox.addFault({ path: '/api/time', status: 'drop' });
  act(() => result.current.func__Refresh());
  await waitFor(() => expect(result.current).toMatchObject({ refreshing: false, hasFailed: true }));
  expect(await getRequestedPaths()).toEqual(['/time']);
  setSocketStatus('connected');
  await clock.advance(600);
  await waitFor(() => expect(result.current.data.files).toHaveLength(16));
});

it('shows the stored files without a request, then calls the callback', async () => {
  const { result } = await renderFilesData();
  const handleData = jest.fn();
  act(() => result.current.func__CreateData(handleData));
  expect(result.current).toMatchObject({ ready: false, refreshing: false });
  expect([handleData.mock.calls, await getRequestedPaths()]).toEqual([[[true]], []]);
});
