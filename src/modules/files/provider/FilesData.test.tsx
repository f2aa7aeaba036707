import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { renderDataHook } from '@test/renderDataHook';
import { setSocketStatus } from '@test/setSocketStatus';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { FilesData } from './FilesData';

async function open() {
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
  const account = await signIn();
  await verifyAndGetTokenDetailsBatched(store.getState().Account.details.validTokenObjects);
  await control.delete('/calls');
  return { ...account, result: renderDataHook(() => FilesData.useValue(), FilesData) };
}
const paths = async () => (await control.calls('/api/')).map(({ path }) => path.replace('/api', '')).sort();
const shared = ['/messages/labresults', '/pxmaterials'];

it('fetches everything once when screens ask several times', async () => {
  const { records, result } = await open();
  act(() => {
    result.current.func__Refresh(false, false, records.own.token);
    result.current.func__Refresh();
    result.current.func__Refresh(true);
  });
  expect(result.current).toMatchObject({ ready: false, refreshing: true });
  await waitFor(() => expect(result.current).toMatchObject({ ready: true, refreshing: false }));

  const { files, labTests, prescriptions, educ } = result.current.data;
  expect([files.length, labTests.length, prescriptions.length, educ.length]).toEqual([16, 3, 11, 2]);
  expect(await paths()).toEqual([...shared.slice(0, 1), ...Array(3).fill('/messages/session/files'), '/pxmaterials']);

  act(() => result.current.func__Refresh());
  expect(result.current.refreshing).toBe(false);
});

it('asks again by force, for one record if told so, and shows what came of it', async () => {
  const { records, result } = await open();
  await control.fault({ path: '/api/messages/labresults', status: 500 });
  act(() => result.current.func__Refresh(true, false, records.daughters.token));
  await waitFor(() => expect(result.current.ready).toBe(true));
  expect(result.current.data.files.map(({ cloudFileType }) => cloudFileType)).toEqual(['educ', 'educ', 'session']);
  expect((await paths()).filter((path) => !shared.includes(path))).toEqual(['/messages/session/files']);
});

it('asks one short question in place of all while the back end is out of reach', async () => {
  const { result } = await open();
  const clock = installFakeClock();
  await clock.advance(6000);
  setSocketStatus('disconnected');
  await control.fault({ path: '/api/time', status: 'drop' });
  act(() => result.current.func__Refresh());
  await waitFor(() => expect(result.current).toMatchObject({ refreshing: false, hasFailed: true }));
  expect(await paths()).toEqual(['/time']);
  setSocketStatus('connected');
  await clock.advance(600);
  await waitFor(() => expect(result.current.data.files).toHaveLength(16));
});

it('shows what the store holds without a fetch, and goes on', async () => {
  const { result } = await open();
  const goOn = jest.fn();
  act(() => result.current.func__CreateData(goOn));
  expect(result.current).toMatchObject({ ready: false, refreshing: false });
  expect([goOn.mock.calls, await paths()]).toEqual([[[true]], []]);
});
